import * as secureStore from '@/platform/storage/secure-store';

import { getAuthHeaders } from './request-headers';
import {
  clearLogin,
  clearTokens,
  getAccessToken,
  getCachedUserInfo,
  hasValidToken,
  initTokenCache,
  renewTokens,
  saveTokens,
  saveUserInfo,
} from './token-store';

const TOKENS = { accessToken: 'access', authToken: 'auth', userId: 'reader', bId: '' };
const NEWER = { ...TOKENS, accessToken: 'newer' };

beforeEach(clearTokens);
afterEach(() => jest.restoreAllMocks());

test('a login outlives the process, and its clear leaves nothing', async () => {
  await saveTokens(TOKENS);
  await saveUserInfo({ uid: 'reader' });
  await saveTokens(NEWER);
  await initTokenCache();
  expect(getAuthHeaders()).toEqual({
    'Access-Token': 'newer',
    'Auth-Token': 'auth',
    'U-Id': 'reader',
  });
  expect(getCachedUserInfo()).toEqual({ uid: 'reader' });

  await clearTokens();
  await initTokenCache();
  expect(getAuthHeaders()).toEqual({});
  expect(getCachedUserInfo()).toBeNull();
});

test('an unreadable user record costs no tokens', async () => {
  await saveTokens(TOKENS);
  await secureStore.setSecureItem('tidewick_user_info', '{');
  await initTokenCache();
  expect(getCachedUserInfo()).toBeNull();
  expect(hasValidToken()).toBe(true);
});

test('a login that begins during a slow logout stands', async () => {
  await saveTokens(TOKENS);
  const { deleteSecureItem } = secureStore;
  jest.spyOn(secureStore, 'deleteSecureItem').mockImplementation(async (key) => {
    await new Promise((resolve) => setTimeout(resolve, 10));
    await deleteSecureItem(key);
  });
  await Promise.all([clearTokens(), saveTokens(NEWER)]);
  expect(getAccessToken()).toBe('newer');
  await initTokenCache();
  expect(getAccessToken()).toBe('newer');
});

test('a store that refuses a login leaves the former one and takes the next', async () => {
  await saveTokens(TOKENS);
  jest.spyOn(secureStore, 'setSecureItem').mockRejectedValueOnce(new Error('full'));
  await expect(saveTokens(NEWER)).rejects.toThrow('full');
  expect(getAccessToken()).toBe('access');
  await saveTokens(NEWER);
  expect(getAccessToken()).toBe('newer');
});

describe('another tab has stored a login since', () => {
  const store = (accessToken: string, userId: string) =>
    Promise.all([
      secureStore.setSecureItem('tidewick_access_token', accessToken),
      secureStore.setSecureItem('tidewick_auth_token', `${accessToken}-auth`),
      secureStore.setSecureItem('tidewick_user_id', userId),
    ]);
  const stored = () => secureStore.getSecureItem('tidewick_access_token');

  test("an end or renewal of this tab's leaves that of another account", async () => {
    await saveTokens(TOKENS);
    await store('theirs', 'other');
    await saveUserInfo({ uid: 'reader' });
    expect(await secureStore.getSecureItem('tidewick_user_info')).toBeNull();
    expect(await renewTokens(TOKENS, NEWER)).toBe(true);
    expect([getAccessToken(), await stored()]).toEqual(['newer', 'theirs']);
    expect(await clearLogin(NEWER)).toBe(true);
    expect([hasValidToken(), await stored()]).toEqual([false, 'theirs']);
  });

  test('a renewal of the same login is taken over', async () => {
    await saveTokens(TOKENS);
    await store('renewed', 'reader');
    expect(await clearLogin(TOKENS)).toBe(false);
    expect([getAccessToken(), await stored()]).toEqual(['renewed', 'renewed']);
  });
});
