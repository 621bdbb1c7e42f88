import { keyValueStore } from './key-value-store';
import {
  asFlag,
  asJson,
  asNumber,
  asOneOf,
  asText,
  storedState,
  storedValue,
} from './stored-value';

const KEY = 'kept';
const asCount = asJson((stored) => (stored as { count: number }).count);

beforeEach(() => keyValueStore.clear());
afterEach(() => jest.restoreAllMocks());

test.each([
  ['a text', asText, 'true', 'true'],
  ['a flag', asFlag, 'false', false],
  ['a flag in another format', asFlag, '1', 'fallback'],
  ['a number', asNumber, '0', 0],
  ['an empty number', asNumber, '', 'fallback'],
  ['an infinite number', asNumber, 'Infinity', 'fallback'],
  ['one of several', asOneOf('light', 'dark'), 'dark', 'dark'],
  ['none of several', asOneOf('light', 'dark'), 'blue', 'fallback'],
  ['a record', asCount, '{"count":3}', 3],
  ['a record without the needed field', asCount, '{}', 'fallback'],
  ['a truncated record', asCount, '{"count":', 'fallback'],
  ['null for a record', asCount, 'null', 'fallback'],
])('%s reads back', async (_, format, text, value) => {
  await keyValueStore.setItem(KEY, text);
  expect(await storedValue<unknown>(KEY, format as never, 'fallback').get()).toBe(value);
});

test('a value is stored until it is removed', async () => {
  const mark = storedValue(KEY, asFlag, false);
  expect(await mark.set(true)).toBe(true);
  expect(await keyValueStore.getItem(KEY)).toBe('true');
  expect(await mark.get()).toBe(true);
  expect(await mark.remove()).toBe(true);
  expect(await mark.get()).toBe(false);
});

test('storage errors are reported, never thrown', async () => {
  const full = new Error('full');
  for (const action of ['getItem', 'setItem', 'removeItem'] as const) {
    jest.spyOn(keyValueStore, action).mockRejectedValueOnce(full);
  }
  const onFailure = jest.fn();
  const mark = storedValue(KEY, asText, null, onFailure);
  expect(await mark.get()).toBeNull();
  expect(await mark.set('x')).toBe(false);
  expect(await mark.remove()).toBe(false);
  expect(onFailure.mock.calls).toEqual([
    ['get', full],
    ['set', full],
    ['remove', full],
  ]);
});

test('a broken state of a persisted store counts as missing', async () => {
  for (const broken of ['{"state":', 'null', '{"state":null}']) {
    await keyValueStore.setItem(KEY, broken);
    expect(await storedState({}).getItem(KEY)).toBeNull();
  }
});

test('changes made before the stored state has been read are merged into it', async () => {
  const start = { folded: true, tab: 0, shown: false };
  const before = { state: { folded: false, tab: 1, shown: false }, version: 0 };
  await keyValueStore.setItem(KEY, JSON.stringify(before));
  const storage = storedState(start);
  await storage.setItem(KEY, { state: { ...start }, version: 0 });
  await storage.setItem(KEY, { state: { ...start, shown: true }, version: 0 });
  expect(JSON.parse((await keyValueStore.getItem(KEY)) ?? '')).toEqual(before);

  const whole = { state: { folded: false, tab: 1, shown: true }, version: 0 };
  expect(await storage.getItem(KEY)).toEqual(whole);
  expect(JSON.parse((await keyValueStore.getItem(KEY)) ?? '')).toEqual(whole);
});
