import { dropNonRecords } from './records';

test('lists keep their records, and lists of plain values all but nulls', () => {
  const answer = {
    feed_list: [null, { id: 1, viewpoints: ['一', null, '二'] }, 'x', 7, [{}]],
    groups: [[{ id: 2 }, null], []],
    counts: [0, null, 3],
    cursor: null,
  };
  expect(dropNonRecords(answer)).toEqual({
    feed_list: [{ id: 1, viewpoints: ['一', '二'] }],
    groups: [[{ id: 2 }], []],
    counts: [0, 3],
    cursor: null,
  });
  expect(dropNonRecords(null)).toBeNull();
});
