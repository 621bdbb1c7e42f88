import { keyValueStore } from './key-value-store';
import { asFlag, asJson, asOneOf, asText, storedState, storedValue } from './stored-value';

const KEY = 'kept';
const asCount = asJson((stored) => (stored as { count: number }).count);

beforeEach(() => keyValueStore.clear());
afterEach(() => jest.restoreAllMocks());

test.each([
  ['a text', asText, 'true', 'true'],
  ['a flag', asFlag, 'false', false],
  ['a flag in another format', asFlag, '1', 'fallback'],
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
  const flag = storedValue(KEY, asFlag, false);
  expect(await flag.set(true)).toBe(true);
  expect(await keyValueStore.getItem(KEY)).toBe('true');
  expect(await flag.get()).toBe(true);
  expect(await flag.remove()).toBe(true);
  expect(await flag.get()).toBe(false);
});

test('storage errors are reported, never thrown', async () => {
  const full = new Error('full');
  for (const action of ['getItem', 'setItem', 'removeItem'] as const) {
    jest.spyOn(keyValueStore, action).mockRejectedValueOnce(full);
  }
  const onFailure = jest.fn();
  const value = storedValue(KEY, asText, null, onFailure);
  expect(await value.get()).toBeNull();
  expect(await value.set('x')).toBe(false);
  expect(await value.get()).toBe('x');
  expect(await value.remove()).toBe(false);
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
  await keyValueStore.setItem(KEY, '{"state":{"queue":null,"tab":0},"version":1}');
  expect(await storedState({}).getItem(KEY)).toEqual({ state: { tab: 0 }, version: 1 });
});

test('changes made before the stored state has been read are merged into it', async () => {
  const initialState = { folded: true, tab: 0, shown: false };
  const stored = { state: { folded: false, tab: 1, shown: false }, version: 0 };
  await keyValueStore.setItem(KEY, JSON.stringify(stored));
  const storage = storedState(initialState);
  await storage.setItem(KEY, { state: { ...initialState }, version: 0 });
  await storage.setItem(KEY, { state: { ...initialState, shown: true }, version: 0 });
  expect(JSON.parse((await keyValueStore.getItem(KEY)) ?? '')).toEqual(stored);

  const merged = { state: { folded: false, tab: 1, shown: true }, version: 0 };
  expect(await storage.getItem(KEY)).toEqual(merged);
  expect(JSON.parse((await keyValueStore.getItem(KEY)) ?? '')).toEqual(merged);
});
