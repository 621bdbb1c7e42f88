import { applyDrag, isRefreshPull, landingPage } from './pager-rules';

test.each([
  ['released at exactly a fifth', 0, 0.2, 0, 0],
  ['released after more than a fifth', 0, 0.21, -100, 1],
  ['flicked up after a short drag', 0, 0.02, -400, 1],
  ['flicked back half-way', 0, 0.6, 400, 0],
  ['released at exactly four fifths', 1, 0.8, 0, 1],
  ['released below four fifths', 1, 0.79, 100, 0],
])('a page that is %s', (_, from, position, speed, page) => {
  expect(landingPage(from, position, speed)).toBe(page);
});

test('a drag turns the pages, and pulls the first one down only from its top position', () => {
  expect(applyDrag(0, -300, 700)).toEqual({ offset: 300, pull: 0 });
  expect(applyDrag(700, 900, 700)).toEqual({ offset: 0, pull: 0 });
  expect(applyDrag(0, 170, 700)).toEqual({ offset: 0, pull: 85 });
  expect([80, 81].map(isRefreshPull)).toEqual([false, true]);
});
