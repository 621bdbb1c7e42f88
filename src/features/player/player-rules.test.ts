import { formatClock, formatDuration } from './clock';
import { decideCoverTransition } from './cover-motion';
import { initialSnapPosition, snapPositionAt, topLeftOf } from './mini-player-position';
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

const safeWindow = { width: 400, height: 800, top: 30, bottom: 20 };

test('the mini player snaps to the side of its left edge, and stays above the tab bar', () => {
  expect(initialSnapPosition({ x: -1, y: -1 }, safeWindow)).toEqual({ side: 'right', top: 600 });
  expect(initialSnapPosition({ x: 12, y: 90 }, safeWindow)).toEqual({ side: 'left', top: 90 });
  expect(topLeftOf(snapPositionAt(200, 300, safeWindow), safeWindow)).toEqual({ x: 270, y: 300 });
  expect(topLeftOf(snapPositionAt(199, -50, safeWindow), safeWindow)).toEqual({ x: 12, y: 42 });
  expect(topLeftOf(snapPositionAt(500, 900, safeWindow), safeWindow)).toEqual({ x: 270, y: 674 });
});

test('in a smaller window the mini player stays visible, on the same side', () => {
  const snapPosition = snapPositionAt(270, 650, safeWindow);
  expect(topLeftOf(snapPosition, { ...safeWindow, width: 320, height: 500 })).toEqual({
    x: 190,
    y: 374,
  });
  expect(topLeftOf(snapPosition, { ...safeWindow, width: 900 })).toEqual({ x: 770, y: 650 });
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
