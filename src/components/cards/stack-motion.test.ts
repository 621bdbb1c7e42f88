import { getLandingIndex, mountedCards, getCardStyle, getCardStep } from './stack-motion';

const STEP = getCardStep(630);

test('shows one card and the top of the next one when idle', () => {
  const styleOf = (index: number) => getCardStyle(index, 3 * STEP, STEP);
  expect(styleOf(2)).toEqual({ opacity: 1, translateY: 0, scale: 0.95 });
  expect(styleOf(3)).toEqual({ opacity: 1, translateY: 0, scale: 1 });
  expect(styleOf(4)).toEqual({ opacity: 1, translateY: STEP, scale: 1 });
  expect(styleOf(5)).toEqual({ opacity: 0, translateY: STEP, scale: 1 });
});

test.each([
  ['held past the middle', 2.6, 0, 3],
  ['held before it', 2.4, 0, 2],
  ['flicked on', 2.1, -2000, 3],
  ['flicked back', 2.1, 2000, 2],
  ['flicked past the last one', 8.9, -9000, 9],
  ['flicked before the first one', 0.2, 9000, 0],
])('settles on the right card after a drag that is %s', (_, cards, speed, target) => {
  const release = { from: 2, position: cards * STEP, speed, step: STEP, last: 9 };
  expect(getLandingIndex(release)).toBe(target);
});

test('mounts the cards near the current one and those between it and the previous one', () => {
  expect(mountedCards(5, 4, 20)).toEqual([4, 5, 6, 7, 8]);
  expect(mountedCards(5, 3, 20)).toEqual([3, 4, 5, 6, 7, 8]);
  expect(mountedCards(0, 0, 1)).toEqual([0]);
  expect(mountedCards(0, 2, 20)).toEqual([0, 1, 2, 3]);
});
