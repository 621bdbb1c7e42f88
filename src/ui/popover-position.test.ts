import { popoverPosition } from './popover-position';

test.each([
  [{ x: 20, y: 100 }, 8, 108],
  [{ x: 390, y: 700 }, 112, 384],
  [{ x: 200, y: 420 }, 60, 104],
])('keeps the panel for %j inside the window', (anchor, left, top) => {
  expect(
    popoverPosition(anchor, { width: 280, height: 308 }, { width: 400, height: 840 }),
  ).toMatchObject({ left, top });
});
