import { SCROLL_IDLE_TIME, ScrollPhases } from './scroll-phases';

const calls: string[] = [];
const newPhases = () =>
  new ScrollPhases({
    beginDrag: () => calls.push('drag'),
    endDrag: (speed) => calls.push(`released at ${speed}`),
    momentumEnd: () => calls.push('rested'),
  });

beforeEach(() => {
  jest.useFakeTimers();
  calls.length = 0;
});
afterEach(() => jest.useRealTimers());

test('a flick reports its release speed, and then the end of its momentum', () => {
  const phases = newPhases();
  phases.touch();
  phases.scroll(10, 0);
  phases.scroll(42, 16);
  phases.release(20);
  phases.scroll(74, 32);
  jest.advanceTimersByTime(SCROLL_IDLE_TIME);
  expect(calls).toEqual(['drag', 'released at 2', 'rested']);
});

test('holding the list still doesn’t end the drag, and the release has no speed', () => {
  const phases = newPhases();
  phases.touch();
  phases.scroll(10, 0);
  phases.scroll(42, 16);
  jest.advanceTimersByTime(1000);
  expect(calls).toEqual(['drag']);
  phases.release(1016);
  jest.advanceTimersByTime(1000);
  expect(calls).toEqual(['drag', 'released at 0']);
});

test('a wheel movement is a drag that ends when scrolling stops; scrolling by the app is not', () => {
  const phases = newPhases();
  phases.turnWheel();
  phases.scroll(10, 0);
  phases.scroll(58, 16);
  phases.scroll(60, 32);
  jest.advanceTimersByTime(SCROLL_IDLE_TIME);
  phases.scroll(0, 500);
  jest.advanceTimersByTime(SCROLL_IDLE_TIME);
  expect(calls).toEqual(['drag', 'released at 3', 'rested']);
});
