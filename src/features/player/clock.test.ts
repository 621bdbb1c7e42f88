import { formatClock, formatDuration } from './clock';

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
