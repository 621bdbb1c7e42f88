import { formatDay, formatReadTime } from './read-time';

test('shows the time of day only for articles read today', () => {
  jest.useFakeTimers({ now: new Date(2024, 2, 8, 12) });
  const at = (...parts: [number, number, number, number, number]) =>
    new Date(...parts).getTime() / 1000;
  expect(formatReadTime(at(2024, 2, 8, 9, 5))).toBe('今天 09:05');
  expect(formatReadTime(at(2024, 2, 7, 23, 59))).toBe('2024/03/07');
  expect(formatReadTime()).toBe('');
  const seconds = at(2023, 10, 14, 9, 5);
  expect([seconds, seconds * 1000].map(formatDay)).toEqual(['2023/11/14', '2023/11/14']);
});
