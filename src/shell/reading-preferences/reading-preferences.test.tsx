import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { keyValueStore } from '@/platform/storage/key-value-store';
import { getUserSettings, updateUserSettings } from '@/services/api/user';
import { clearTokens, saveTokens } from '@/services/http/token-store';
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

async function logIn(userId: string) {
  await saveTokens({ accessToken: 'access', authToken: 'auth', userId, bId: '' });
  isLoggedIn = true;
}

const sent = () => jest.mocked(updateUserSettings).mock.calls.map(([settings]) => settings);

const storedRecord = async () => JSON.parse((await keyValueStore.getItem(KEY)) ?? 'null');

beforeEach(async () => {
  isLoggedIn = false;
  await clearTokens();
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

test('fills missing preferences with the defaults, and ignores a broken stored record', async () => {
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

test('a guest’s changes stay on the device until the account’s settings override them', async () => {
  const { result, rerender } = await start();
  act(() => result.current.updatePreferences({ autoMarkReadOnScroll: true }));
  await waitFor(async () =>
    expect(await storedRecord()).toMatchObject({ autoMarkReadOnScroll: true }),
  );
  expect(updateUserSettings).not.toHaveBeenCalled();

  jest.mocked(getUserSettings).mockResolvedValueOnce({ settings: { is_slide_reader: false } });
  await logIn('reader');
  rerender({});
  await waitFor(() => expect(result.current.preferences.autoMarkReadOnScroll).toBe(false));

  await act(async () => result.current.updatePreferences({ preferTranslatedTitle: true }));
  await act(async () => result.current.updatePreferences({ articleFontPercent: 120 }));
  expect(sent()).toEqual([{ is_translated: true }]);

  // A response that was requested before the user's change is outdated.
  let respond = (_: { settings: object }) => {};
  jest.mocked(getUserSettings).mockReturnValueOnce(new Promise((resolve) => (respond = resolve)));
  isLoggedIn = false;
  rerender({});
  isLoggedIn = true;
  rerender({});
  await act(async () => {});
  await act(async () => result.current.updatePreferences({ preferTranslatedTitle: false }));
  await act(async () => respond({ settings: { is_slide_reader: true, is_translated: true } }));
  expect(result.current.preferences).toMatchObject({
    autoMarkReadOnScroll: true,
    preferTranslatedTitle: false,
  });
  act(() => result.current.resetPreferences());
  await waitFor(async () => expect(await storedRecord()).toEqual(DEFAULT_READING_PREFERENCES));
  expect(sent()).toEqual([{ is_translated: true }, { is_translated: false }]);
});

test('a failed change is sent at the next start, before the settings are fetched', async () => {
  let saved = false;
  jest.mocked(getUserSettings).mockImplementation(async () => ({
    settings: { is_translated: saved },
  }));
  jest.mocked(updateUserSettings).mockRejectedValue(new Error('offline'));
  await logIn('reader');
  const first = await start();
  await act(async () => first.result.current.updatePreferences({ preferTranslatedTitle: true }));
  first.unmount();

  // The request fails again, and the change still overrides the response.
  const second = await start();
  expect(second.result.current.preferences.preferTranslatedTitle).toBe(true);
  second.unmount();

  jest.mocked(updateUserSettings).mockImplementation(async ({ is_translated }) => {
    saved = is_translated ?? saved;
  });
  const third = await start();
  expect(saved).toBe(true);
  expect(third.result.current.preferences.preferTranslatedTitle).toBe(true);
  third.unmount();
  jest.mocked(updateUserSettings).mockClear();
  await start();
  expect(sent()).toEqual([]);
});

test('a change that could not be sent is never sent for another account', async () => {
  jest.mocked(getUserSettings).mockResolvedValue({ settings: { is_translated: false } });
  jest.mocked(updateUserSettings).mockRejectedValueOnce(new Error('offline'));
  await logIn('reader');
  const first = await start();
  await act(async () => first.result.current.updatePreferences({ preferTranslatedTitle: true }));
  first.unmount();
  jest.mocked(updateUserSettings).mockClear();

  await logIn('other');
  const { result } = await start();
  expect(result.current.preferences.preferTranslatedTitle).toBe(false);
  expect(sent()).toEqual([]);
});
