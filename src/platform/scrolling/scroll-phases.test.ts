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

test('a flick reports its release speed, and then the end of its momentum', () => {
  const phases = newPhases();
  phases.touch();
  phases.scroll(10, 0);
  phases.scroll(42, 16);
  phases.letGo(20);
  phases.scroll(74, 32);
  jest.advanceTimersByTime(SCROLL_REST);
  expect(heard).toEqual(['drag', 'released at 2', 'rested']);
});

test('holding the list still doesn’t end the drag, and the release has no speed', () => {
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

test('a wheel movement is a drag that ends when scrolling stops; scrolling by the app is not', () => {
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
