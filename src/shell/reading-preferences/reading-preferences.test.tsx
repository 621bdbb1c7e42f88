import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { keyValueStore } from '@/platform/storage/key-value-store';
import { getUserSettings, updateUserSettings } from '@/services/api/user';
import { AuthContext } from '@/shell/auth/use-auth';

import { clampArticleFontPercent } from './font-percent';
import { ReadingPreferencesProvider } from './ReadingPreferencesProvider';
import { DEFAULT_READING_PREFERENCES, useReadingPreferences } from './use-reading-preferences';

jest.mock('@/services/api/user', () => ({
  getUserSettings: jest.fn(async () => ({})),
  updateUserSettings: jest.fn(async () => {}),
}));

const KEY = 'reading_preferences';
let isLoggedIn = false;

const wrapper = ({ children }: { children: ReactNode }) => (
  <AuthContext value={{ isLoggedIn, isLoading: false } as never}>
    <ReadingPreferencesProvider>{children}</ReadingPreferencesProvider>
  </AuthContext>
);

async function start() {
  const hook = renderHook(useReadingPreferences, { wrapper });
  await act(async () => {});
  return hook;
}

const storedRecord = async () => JSON.parse((await keyValueStore.getItem(KEY)) ?? 'null');

beforeEach(async () => {
  isLoggedIn = false;
  jest.clearAllMocks();
  await keyValueStore.removeItem(KEY);
});

test.each([
  [104.9, 100],
  [105, 110],
  [137, 140],
  [200, 150],
  [20, 100],
  ['120', 100],
  [NaN, 100],
])('a font size of %p counts as %p', (value, expected) => {
  expect(clampArticleFontPercent(value)).toBe(expected);
});

test('fills the gaps of a stored record, and starts afresh on one that is broken', async () => {
  await keyValueStore.setItem(KEY, '{"articleFontPercent":130}');
  const first = await start();
  expect(first.result.current.preferences).toEqual({
    ...DEFAULT_READING_PREFERENCES,
    articleFontPercent: 130,
  });
  first.unmount();
  await keyValueStore.setItem(KEY, '{');
  const { result } = await start();
  expect(result.current.preferences).toEqual(DEFAULT_READING_PREFERENCES);
});

test('a guest keeps changes on the device; the account then has the last word', async () => {
  const { result, rerender } = await start();
  act(() => result.current.updatePreferences({ autoMarkReadOnScroll: true }));
  await waitFor(async () =>
    expect(await storedRecord()).toMatchObject({ autoMarkReadOnScroll: true }),
  );
  expect(updateUserSettings).not.toHaveBeenCalled();

  jest.mocked(getUserSettings).mockResolvedValueOnce({ settings: { is_slide_reader: false } });
  isLoggedIn = true;
  rerender({});
  await waitFor(() => expect(result.current.preferences.autoMarkReadOnScroll).toBe(false));

  act(() => result.current.updatePreferences({ preferTranslatedTitle: true }));
  act(() => result.current.updatePreferences({ articleFontPercent: 120 }));
  expect(jest.mocked(updateUserSettings).mock.calls).toEqual([[{ is_translated: true }]]);

  // An answer that was on its way when the reader changed something is older than that.
  let answer = (_: { settings: object }) => {};
  jest.mocked(getUserSettings).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  isLoggedIn = false;
  rerender({});
  isLoggedIn = true;
  rerender({});
  act(() => result.current.updatePreferences({ preferTranslatedTitle: false }));
  await act(async () => answer({ settings: { is_slide_reader: true, is_translated: true } }));
  expect(result.current.preferences).toMatchObject({
    autoMarkReadOnScroll: true,
    preferTranslatedTitle: false,
  });
  act(() => result.current.resetPreferences());
  await waitFor(async () => expect(await storedRecord()).toEqual(DEFAULT_READING_PREFERENCES));
  expect(updateUserSettings).toHaveBeenCalledTimes(2);
});
