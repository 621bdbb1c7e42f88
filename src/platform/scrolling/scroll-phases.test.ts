import { SCROLL_REST, ScrollPhases } from './scroll-phases';

const heard: string[] = [];
const newPhases = () =>
  new ScrollPhases({
    beginDrag: () => heard.push('drag'),
    endDrag: (speed) => heard.push(`released at ${speed}`),
    momentumEnd: () => heard.push('rested'),
  });

beforeEach(() => {
  jest.useFakeTimers();
  heard.length = 0;
});
afterEach(() => jest.useRealTimers());

test('a flick is released at its speed and rests once the list stands still', () => {
  const phases = newPhases();
  phases.touch();
  phases.scroll(10, 0);
  phases.scroll(42, 16);
  phases.letGo(20);
  phases.scroll(74, 32);
  jest.advanceTimersByTime(SCROLL_REST);
  expect(heard).toEqual(['drag', 'released at 2', 'rested']);
});

test('a finger that holds the list still ends nothing, and lets go without speed', () => {
  const phases = newPhases();
  phases.touch();
  phases.scroll(10, 0);
  phases.scroll(42, 16);
  jest.advanceTimersByTime(1000);
  expect(heard).toEqual(['drag']);
  phases.letGo(1016);
  jest.advanceTimersByTime(1000);
  expect(heard).toEqual(['drag', 'released at 0']);
});

test('a turned wheel is a drag that ends at rest; what the app scrolls is none', () => {
  const phases = newPhases();
  phases.turnWheel();
  phases.scroll(10, 0);
  phases.scroll(58, 16);
  phases.scroll(60, 32);
  jest.advanceTimersByTime(SCROLL_REST);
  phases.scroll(0, 500);
  jest.advanceTimersByTime(SCROLL_REST);
  expect(heard).toEqual(['drag', 'released at 3', 'rested']);
});
