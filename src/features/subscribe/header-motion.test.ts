import { HeaderMotion } from './header-motion';

const HEIGHT = 150;

/** Simulates a drag through these scroll offsets. Returns whether the header is visible then. */
function drag(header: HeaderMotion, offsets: number[], speed = 0) {
  const [from = 0, ...rest] = offsets;
  header.beginDrag(from);
  rest.forEach((offset) => header.scroll(offset));
  header.endDrag(offsets.at(-1) ?? from, speed);
  return header.isVisible;
}

test('hides when the user scrolls down beyond its height', () => {
  const header = new HeaderMotion(HEIGHT, () => {});
  expect(drag(header, [0, 100, HEIGHT])).toBe(true);
  expect(drag(header, [300, 305, 310])).toBe(true);
  expect(drag(header, [300, 305, 311])).toBe(false);
});

test('returns on a fast scroll up, or near the top', () => {
  const header = new HeaderMotion(HEIGHT, () => {});
  drag(header, [0, 900]);
  expect(drag(header, [900, 700], 0.5)).toBe(false);
  expect(drag(header, [700, 500], -1.5)).toBe(true);

  drag(header, [500, 900]);
  drag(header, [900, 700], 0.5);
  header.scroll(HEIGHT);
  header.momentumEnd(HEIGHT);
  expect(header.isVisible).toBe(true);
});

test('returns at the top, however the user got there', () => {
  const header = new HeaderMotion(HEIGHT, () => {});
  drag(header, [0, 900]);
  expect(drag(header, [900, 895], 0.5)).toBe(false);
  expect(drag(header, [0])).toBe(true);
});

test('switching to a feed with another offset does not count as scrolling', () => {
  const header = new HeaderMotion(HEIGHT, () => {});
  drag(header, [0, 100]);
  expect(drag(header, [4000, 3995])).toBe(true);
});
