import * as secureStore from '@/platform/storage/secure-store';

import { getAuthHeaders } from './request-headers';
import {
  clearLogin,
  clearTokens,
  getAccessToken,
  getCachedUserInfo,
  hasValidToken,
  initTokenCache,
  saveRefreshedTokens,
  saveTokens,
  saveUserInfo,
} from './token-store';

const TOKENS = { accessToken: 'access', authToken: 'auth', userId: 'reader', bId: '' };
const NEWER = { ...TOKENS, accessToken: 'newer' };

beforeEach(clearTokens);
afterEach(() => jest.restoreAllMocks());

test('a login is restored after a restart, and clearing it removes everything', async () => {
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

test('invalid stored user data does not affect the tokens', async () => {
  await saveTokens(TOKENS);
  await secureStore.setSecureItem('tidewick_user_info', '{');
  await initTokenCache();
  expect(getCachedUserInfo()).toBeNull();
  expect(hasValidToken()).toBe(true);
});

test('a login during a slow logout is kept', async () => {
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

test('if storing a login fails, the previous one stays and the next one can be stored', async () => {
  await saveTokens(TOKENS);
  jest.spyOn(secureStore, 'setSecureItem').mockRejectedValueOnce(new Error('full'));
  await expect(saveTokens(NEWER)).rejects.toThrow('full');
  expect(getAccessToken()).toBe('access');
  await saveTokens(NEWER);
  expect(getAccessToken()).toBe('newer');
});

describe('when another tab has stored a login', () => {
  const storeLogin = (accessToken: string, userId: string) =>
    Promise.all([
      secureStore.setSecureItem('tidewick_access_token', accessToken),
      secureStore.setSecureItem('tidewick_auth_token', `${accessToken}-auth`),
      secureStore.setSecureItem('tidewick_user_id', userId),
    ]);
  const getStoredToken = () => secureStore.getSecureItem('tidewick_access_token');

  test('ending or refreshing the login in this tab keeps the login of another account', async () => {
    await saveTokens(TOKENS);
    await storeLogin('theirs', 'other');
    await saveUserInfo({ uid: 'reader' });
    expect(await secureStore.getSecureItem('tidewick_user_info')).toBeNull();
    expect(await saveRefreshedTokens(TOKENS, NEWER)).toBe(true);
    expect([getAccessToken(), await getStoredToken()]).toEqual(['newer', 'theirs']);
    expect(await clearLogin(NEWER)).toBe(true);
    expect([hasValidToken(), await getStoredToken()]).toEqual([false, 'theirs']);
  });

  test('uses the tokens that the other tab has refreshed', async () => {
    await saveTokens(TOKENS);
    await storeLogin('renewed', 'reader');
    expect(await clearLogin(TOKENS)).toBe(false);
    expect([getAccessToken(), await getStoredToken()]).toEqual(['renewed', 'renewed']);
  });
});
