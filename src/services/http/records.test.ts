/*
 * Checks how `dropNulls` cleans nested lists and records.
 */
import { dropNulls } from './records';

// `feed_list` contains an object, so `'x'`, 7 and the inner list `[{}]` go as well. `counts`
// contains none and loses only its null; the 0 stays.
test('removes null fields, null list items and invalid records', () => {
  const response = {
    feed_list: [null, { id: 1, viewpoints: ['一', null, '二'] }, 'x', 7, [{}]],
    groups: [[{ id: 2 }, null], []],
    counts: [0, null, 3],
    cursor: null,
  };
  expect(dropNulls(response)).toStrictEqual({
    feed_list: [{ id: 1, viewpoints: ['一', '二'] }],
    groups: [[{ id: 2 }], []],
    counts: [0, 3],
  });
  expect(dropNulls(null)).toBeNull();
});

test('keeps null values in maps of which only the keys are used', () => {
  const response = { channel_id: null, unsafe_word: { 外挂: null } };
  expect(dropNulls(response)).toStrictEqual({ unsafe_word: { 外挂: null } });
  const subscribed = { channel_2_subscribe_id: { a: '1', b: null } };
  expect(dropNulls(subscribed)).toStrictEqual(subscribed);
});
