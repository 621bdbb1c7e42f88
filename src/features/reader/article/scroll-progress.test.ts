import { createScrollThrottle, readPercentage } from './scroll-progress';

const metrics = (y: number) => ({ y, contentHeight: 2000, viewportHeight: 800 });

test('reading progress ends at the recommendations, and is undefined without scrolling', () => {
  expect(readPercentage(metrics(350), 500)).toBe(50);
  expect(readPercentage(metrics(1200), 500)).toBe(100);
  expect(readPercentage(metrics(0), 1200)).toBeUndefined();
});

test('handles the first and the last scroll event of a burst, 300 ms apart', () => {
  jest.useFakeTimers();
  const handled: [number, number][] = [];
  const start = Date.now();
  const throttle = createScrollThrottle(({ y }) => handled.push([y, Date.now() - start]));
  for (let event = 1; event <= 10; event++) {
    throttle.schedule(metrics(event));
    jest.advanceTimersByTime(20);
  }
  jest.advanceTimersByTime(1000);
  expect(handled).toEqual([
    [1, 0],
    [10, 300],
  ]);
  throttle.schedule(metrics(11));
  throttle.schedule(metrics(12));
  throttle.cancel();
  jest.advanceTimersByTime(1000);
  expect(handled.at(-1)?.[0]).toBe(11);
  jest.useRealTimers();
});
