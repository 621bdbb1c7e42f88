import { popoverTop } from './popover-top';

test.each([
  ['below the title', 200, 100, 140, 144],
  ['above a title near the bottom', 200, 700, 740, 496],
  ['in the middle if there is no room above or below', 500, 300, 340, 150],
  ['with its lower end inside the window if it is very high', 790, 300, 340, -10],
])('places the popover %s', (_name, height, top, bottom, expected) => {
  expect(popoverTop(800, height, top, bottom)).toBe(expected);
});
