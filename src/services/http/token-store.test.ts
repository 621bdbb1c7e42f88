import * as secureStore from '@/platform/storage/secure-store';

import { getAuthHeaders } from './request-headers';
import {
  clearTokens,
  getAccessToken,
  getCachedUserInfo,
  hasValidToken,
  initTokenCache,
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
