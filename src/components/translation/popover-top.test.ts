import { popoverTop } from './popover-top';

test.each([
  ['below the title', 200, 100, 140, 144],
  ['above a title near the bottom', 200, 700, 740, 496],
  ['in the middle when neither has room', 500, 300, 340, 150],
  ['with its end in the window when it is higher', 790, 300, 340, -10],
])('the card stands %s', (_name, height, top, bottom, expected) => {
  expect(popoverTop(800, height, top, bottom)).toBe(expected);
});
