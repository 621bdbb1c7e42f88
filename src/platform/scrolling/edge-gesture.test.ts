import { edgesOf } from './edge-drag';
import { EdgeGesture } from './edge-gesture';

const TOP = { atTop: true, atEnd: false };
const END = { atTop: false, atEnd: true };
const MIDDLE = { atTop: false, atEnd: false };

/** Moves a finger in steps of 10 ms. Returns whether the last step was a drag past the edge. */
function drag(gesture: EdgeGesture, edges: typeof TOP, ...points: [number, number][]) {
  gesture.start({ x: 0, y: 0, time: 0 }, edges);
  return points.map(([x, y], step) => gesture.move({ x, y, time: 10 * (step + 1) })).at(-1);
}

test.each([
  ['down from the top', TOP, [0, 50], true, 50],
  ['up from the end', END, [0, -50], true, -50],
  ['up from the top', TOP, [0, -50], false, 0],
  ['in the middle', MIDDLE, [0, 50], false, 0],
  ['sideways', TOP, [60, 50], false, 0],
  ['that is too short', TOP, [0, 5], false, 0],
] as const)('a drag %s', (_, edges, [x, y], isPastEdge, distance) => {
  const gesture = new EdgeGesture();
  expect(drag(gesture, edges, [x, y])).toBe(isPastEdge);
  expect(gesture.distance).toBe(distance);
});

test('a scroll never becomes a drag past the edge, and such a drag never becomes a scroll', () => {
  const gesture = new EdgeGesture();
  expect(drag(gesture, TOP, [0, -20], [0, 40])).toBe(false);
  expect(drag(gesture, TOP, [0, 40], [0, -20])).toBe(true);
  expect(gesture.distance).toBe(0);
});

test('given the current edges, a scroll becomes a drag when it reaches the top, but a swipe doesn’t', () => {
  const gesture = new EdgeGesture();
  const point = (x: number, y: number) => ({ x, y, time: y });
  gesture.start(point(0, 0), MIDDLE);
  expect(gesture.move(point(0, 100), MIDDLE)).toBe(false);
  expect(gesture.move(point(0, 130), TOP)).toBe(true);
  expect(gesture.distance).toBe(30);

  gesture.start(point(0, 0), TOP);
  expect(gesture.move(point(50, 10), TOP)).toBe(false);
  expect(gesture.move(point(50, 100), TOP)).toBe(false);
});

test('the release speed is measured over the last moment, and 0 after holding still', () => {
  const gesture = new EdgeGesture();
  drag(gesture, TOP, [0, 100], [0, 105], [0, 110]);
  expect(gesture.release(30)).toBeCloseTo(110 / 0.03);
  drag(gesture, TOP, [0, 100]);
  expect(gesture.release(300)).toBe(0);
});

test('the momentum of a wheel stops at the edge; a new movement goes past it', () => {
  const gesture = new EdgeGesture();
  expect(gesture.turnWheel(100, 0, MIDDLE)).toBe(false);
  expect(gesture.turnWheel(100, 50, END)).toBe(false);
  expect(gesture.turnWheel(100, 300, END)).toBe(true);
  expect(gesture.distance).toBe(-100);
});

test('a wheel that scrolls the list away from its edge and back doesn’t go past it', () => {
  const gesture = new EdgeGesture();
  expect(gesture.turnWheel(100, 0, TOP)).toBe(false);
  expect(gesture.turnWheel(-100, 50, MIDDLE)).toBe(false);
  expect(gesture.turnWheel(-100, 100, TOP)).toBe(false);
});

test('short content is at both edges', () => {
  expect(edgesOf(0, 500, 300)).toEqual({ atTop: true, atEnd: true });
  expect(edgesOf(0, 500, 900)).toEqual(TOP);
  expect(edgesOf(399.5, 500, 900)).toEqual(END);
});
