import { formatClock, formatDuration } from './clock';
import { decideCoverTransition } from './cover-motion';
import { cornerOf, placeAt, startPlace } from './mini-player-place';
import { shadeFor } from './shade';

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

const room = { width: 400, height: 800, top: 30, bottom: 20 };

test('the mini player snaps to the side of its left edge, and stays inside the window', () => {
  expect(startPlace({ x: -1, y: -1 }, room)).toEqual({ side: 'right', top: 600 });
  expect(startPlace({ x: 12, y: 90 }, room)).toEqual({ side: 'left', top: 90 });
  expect(cornerOf(placeAt(200, 300, room), room)).toEqual({ x: 270, y: 300 });
  expect(cornerOf(placeAt(199, -50, room), room)).toEqual({ x: 12, y: 42 });
  expect(cornerOf(placeAt(500, 900, room), room)).toEqual({ x: 270, y: 728 });
});

test('in a smaller window the mini player stays visible, on the same side', () => {
  const place = placeAt(270, 700, room);
  expect(cornerOf(place, { ...room, width: 320, height: 500 })).toEqual({ x: 190, y: 428 });
  expect(cornerOf(place, { ...room, width: 900 })).toEqual({ x: 770, y: 700 });
});

test.each([
  [0, '0:00', '00:00'],
  [65, '1:05', '01:05'],
  [59.9, '0:59', '00:59'],
  [3599, '59:59', '59:59'],
  [3605, '60:05', '1:00:05'],
])('%d seconds are %s in the player and %s in a list', (seconds, clock, duration) => {
  expect(formatClock(seconds)).toBe(clock);
  expect(formatDuration(seconds)).toBe(duration);
});

test('an invalid duration is shown as zero', () => {
  expect([NaN, Infinity, -1].map(formatDuration)).toEqual(['00:00', '00:00', '00:00']);
});

test('only colours too bright for white text are darkened', () => {
  expect(shadeFor(['#1f2b1e', '#2d3e2b', '#1f2b1e'])).toBe(0);
  expect(shadeFor(['#8B8B3D', '#9A9A44', '#8B8B3D'])).toBeCloseTo(0.23, 1);
  expect(shadeFor(['#ffffff'])).toBeGreaterThan(0.5);
});
