import { followFinger, isRefreshPull, landingPage } from './pager-rules';

test.each([
  ['let go at exactly a fifth', 0, 0.2, 0, 0],
  ['let go beyond it', 0, 0.21, -100, 1],
  ['flicked up after a short way', 0, 0.02, -400, 1],
  ['flicked back half-way', 0, 0.6, 400, 0],
  ['let go at exactly four fifths', 1, 0.8, 0, 1],
  ['let go before them', 1, 0.79, 100, 0],
])('a page that is %s', (_, from, position, speed, page) => {
  expect(landingPage(from, position, speed)).toBe(page);
});

test('a finger turns the pages, and pulls the first one aside only from its rest', () => {
  expect(followFinger(0, -300, 700)).toEqual({ offset: 300, pull: 0 });
  expect(followFinger(700, 900, 700)).toEqual({ offset: 0, pull: 0 });
  expect(followFinger(0, 170, 700)).toEqual({ offset: 0, pull: 85 });
  expect([80, 81].map(isRefreshPull)).toEqual([false, true]);
});
