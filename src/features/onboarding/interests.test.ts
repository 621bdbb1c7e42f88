import { readRouteParams, toRouteParams } from './interests';

test('route parameters keep the order and the names of the interests', () => {
  const interests = [
    { category: 7, name: '旅行' },
    { category: 2, name: '' },
    { category: 5, name: '人文' },
  ];
  expect(readRouteParams(toRouteParams(interests))).toEqual(interests);
  expect(readRouteParams({ interests: 'x,,5', interestNames: '甲,乙,丙' })).toEqual([
    { category: 5, name: '丙' },
  ]);
  expect(readRouteParams({})).toEqual([]);
});
