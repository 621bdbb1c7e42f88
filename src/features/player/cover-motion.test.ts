import { decideCoverTransition } from './cover-motion';

const THRESHOLDS = { upScrollDelta: 1, atTopThreshold: 8, velocityThreshold: 1 };

test.each([
  ['reading on', false, 0, 2, 0.1, 'collapse'],
  ['a trembling finger', false, 10, 11, 0.1, 'none'],
  ['the text springing back from a pull', false, -6, 0, 0.5, 'none'],
  ['a slow return to the top', true, 4, 0, -0.5, 'none'],
  ['a flick to the top', true, 40, 8, -1, 'expand'],
  ['a flick that ends further down', true, 60, 9, -3, 'none'],
  ['a pull past the top', true, 0, -1, -0.1, 'expand'],
])('the cover’s reaction to %s', (_name, collapsed, prevY, currentY, velocity, expected) => {
  const scroll = { collapsed, dy: currentY - prevY, velocity, currentY, prevY, ...THRESHOLDS };
  expect(decideCoverTransition(scroll)).toBe(expected);
});
