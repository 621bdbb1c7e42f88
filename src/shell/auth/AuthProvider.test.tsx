import { act, renderHook, waitFor } from '@testing-library/react-native';

import { onNetworkChange } from '@/platform/network';
import { deleteSecureItem, getSecureItem, setSecureItem } from '@/platform/storage/secure-store';
import { destroyAccount, getUserInfo, logout } from '@/services/api/account';
import { getFeatureFlags } from '@/services/api/flags';
import type { UserInfo } from '@/services/api/types/account';
import { setPostHogClient } from '@/services/http/analytics-client';
import { emitTokenExpired } from '@/services/http/token-expired';
import { clearTokens, hasValidToken, saveTokens, saveUserInfo } from '@/services/http/token-store';
import { queryClient } from '@/services/query/query-client';
import { playerService } from '@/shell/player/player';

import { AuthProvider } from './AuthProvider';
import { enterAccount, leaveAccount } from './last-account';
import { useAuth } from './use-auth';

jest.mock('@/platform/storage/secure-store', () => {
  const items = new Map<string, string>();
  return {
    getSecureItem: async (key: string) => items.get(key) ?? null,
    setSecureItem: async (key: string, value: string) => void items.set(key, value),
    deleteSecureItem: jest.fn(async (key: string) => void items.delete(key)),
  };
});
jest.mock('@/platform/network', () => ({ onNetworkChange: jest.fn(() => () => {}) }));
jest.mock('@/services/api/account', () => ({
  destroyAccount: jest.fn(),
  getUserInfo: jest.fn(),
  logout: jest.fn(),
}));
jest.mock('@/services/api/flags', () => ({ getFeatureFlags: jest.fn() }));

const fetchUser = jest.mocked(getUserInfo);
const clearQueue = jest.spyOn(playerService, 'clearQueue');
const posthog = {
  capture: jest.fn(),
  identify: jest.fn(),
  reset: jest.fn(),
  register: jest.fn(),
  overrideFeatureFlag: jest.fn(),
};

const LIN: UserInfo = { uid: 'lin', user_name: '林溪' };
const ZHOU: UserInfo = { uid: 'zhou', user_name: '周舟' };

function storeLogin({ uid }: UserInfo) {
  return saveTokens({ accessToken: `a-${uid}`, authToken: `r-${uid}`, userId: uid, bId: 'b' });
}

async function start() {
  const { result } = renderHook(useAuth, { wrapper: AuthProvider });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  return result;
}

/** Does what the request pipeline does when a login expires. */
async function expireLogin() {
  await clearTokens();
  act(emitTokenExpired);
}

function connect() {
  const [listener] = jest.mocked(onNetworkChange).mock.lastCall!;
  return act(async () => listener(true));
}

function delayUserResponse() {
  let respond: (user: UserInfo) => void = () => {};
  fetchUser.mockReturnValueOnce(new Promise((resolve) => (respond = resolve)));
  return (user: UserInfo) => act(async () => respond(user));
}

beforeEach(() => {
  setPostHogClient(posthog as never);
  fetchUser.mockRejectedValue(new Error('offline'));
  jest.mocked(getFeatureFlags).mockResolvedValue({ flags: {}, server_time: 1 });
});

afterEach(async () => {
  await clearTokens();
  leaveAccount();
});

test('without both tokens the user is a guest and no request is sent', async () => {
  await setSecureItem('tidewick_access_token', 'alone');
  const auth = await start();
  expect(auth.current).toMatchObject({ user: null, isLoggedIn: false });
  expect(fetchUser).not.toHaveBeenCalled();
});

test('a stored login shows its user immediately and is refreshed when the network is back', async () => {
  await storeLogin(LIN);
  await saveUserInfo(LIN);
  const auth = await start();
  expect(auth.current).toMatchObject({ user: LIN, isLoggedIn: true });
  expect(fetchUser).toHaveBeenCalledTimes(1);
  expect(posthog.identify).toHaveBeenCalledWith('lin', { uid: 'lin' });

  const renamed = { ...LIN, user_name: '林小溪' };
  fetchUser.mockResolvedValueOnce(renamed);
  await connect();
  expect(auth.current.user).toEqual(renamed);
  await connect();
  expect(fetchUser).toHaveBeenCalledTimes(2);
});

test.each([
  ['a logout', (auth: { current: ReturnType<typeof useAuth> }) => auth.current.logout(), null],
  ['an expired login', expireLogin, null],
  [
    'another login',
    async (auth: { current: ReturnType<typeof useAuth> }) => auth.current.setUser(ZHOU),
    ZHOU,
  ],
])('an account record that arrives after %s is ignored', async (_, change, user) => {
  await storeLogin(LIN);
  const respond = delayUserResponse();
  const auth = await start();
  jest.mocked(logout).mockRejectedValue(new Error('offline'));
  await act(() => change(auth));
  await respond(LIN);
  expect(auth.current.user).toEqual(user);
  expect(auth.current.isLoggedIn).toBe(user !== null);
  expect(await getSecureItem('tidewick_user_info')).toBe(user && JSON.stringify(user));
});

test('after an expired login the cache and the player are cleared only for a different account', async () => {
  await storeLogin(LIN);
  await saveUserInfo(LIN);
  const auth = await start();
  const navigateToLogin = jest.fn();
  auth.current.setNavigateToLogin(navigateToLogin);
  queryClient.setQueryData(['mine'], 'read by lin');

  await expireLogin();
  expect(auth.current).toMatchObject({ user: null, isLoggedIn: false });
  expect(navigateToLogin).toHaveBeenCalledTimes(1);
  act(() => auth.current.setUser(LIN));
  expect(queryClient.getQueryData(['mine'])).toBe('read by lin');
  expect(clearQueue).not.toHaveBeenCalled();

  await expireLogin();
  act(() => auth.current.setUser(ZHOU));
  expect(queryClient.getQueryData(['mine'])).toBeUndefined();
  expect(clearQueue).toHaveBeenCalledTimes(1);
});

test('a logout deletes all data of the account, even if the server call fails', async () => {
  await storeLogin(LIN);
  await saveUserInfo(LIN);
  const auth = await start();
  queryClient.setQueryData(['mine'], 'read by lin');
  jest.mocked(logout).mockRejectedValue(new Error('offline'));
  await act(() => auth.current.logout());
  expect(auth.current).toMatchObject({ user: null, isLoggedIn: false });
  expect(queryClient.getQueryData(['mine'])).toBeUndefined();
  expect(clearQueue).toHaveBeenCalledTimes(1);
  expect(await getSecureItem('tidewick_auth_token')).toBeNull();
  expect(posthog.reset).toHaveBeenCalledTimes(1);
  const [resetAt] = posthog.reset.mock.invocationCallOrder;
  expect(posthog.register.mock.invocationCallOrder[0]).toBeGreaterThan(resetAt!);
  expect(posthog.register).toHaveBeenCalledWith(
    expect.objectContaining({ imei: expect.stringMatching(/^IMEI-/), $device_type: 'Android' }),
  );
  expect(posthog.identify).toHaveBeenLastCalledWith(expect.stringMatching(/^IMEI-/));
});

test('a late logout response does not end a new login', async () => {
  await storeLogin(LIN);
  const auth = await start();
  const openLogin = jest.fn();
  auth.current.setNavigateToLogin(openLogin);
  let respond = () => {};
  jest
    .mocked(logout)
    .mockReturnValueOnce(new Promise((resolve) => (respond = () => resolve(null))));
  const loggingOut = auth.current.logout();
  await act(expireLogin);
  // The user has left on purpose.
  expect(openLogin).not.toHaveBeenCalled();
  // The new login has only tokens, no user info yet.
  await storeLogin(ZHOU);
  respond();
  await act(() => loggingOut);
  expect(hasValidToken()).toBe(true);
  await act(expireLogin);
  expect(openLogin).toHaveBeenCalledTimes(1);
});

test('a login of which only the tokens were stored deletes the data of the last account', async () => {
  enterAccount(LIN.uid);
  queryClient.setQueryData(['mine'], 'read by lin');
  await storeLogin(ZHOU);
  await start();
  expect(queryClient.getQueryData(['mine'])).toBeUndefined();
});

test('deleting an account ends the login, even if the secure store fails', async () => {
  await storeLogin(LIN);
  await saveUserInfo(LIN);
  const auth = await start();
  jest.mocked(destroyAccount).mockRejectedValueOnce(new Error('offline'));
  await expect(auth.current.deleteAccount()).rejects.toThrow('offline');
  expect(auth.current.user).toEqual(LIN);

  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  jest.mocked(deleteSecureItem).mockRejectedValueOnce(new Error('locked'));
  await act(() => auth.current.deleteAccount());
  expect(auth.current).toMatchObject({ user: null, isLoggedIn: false });
  expect(hasValidToken()).toBe(false);
});

test('if the tokens cannot be deleted, the login ends but clearAuth rejects', async () => {
  await storeLogin(LIN);
  const auth = await start();
  jest.mocked(deleteSecureItem).mockRejectedValueOnce(new Error('locked'));
  await act(() => expect(auth.current.clearAuth()).rejects.toThrow('locked'));
  expect(auth.current.isLoggedIn).toBe(false);
  await act(() => auth.current.clearAuth());
  expect(await getSecureItem('tidewick_access_token')).toBeNull();
});

test('a late edit changes only the account it was made in', async () => {
  await storeLogin(LIN);
  await saveUserInfo(LIN);
  const auth = await start();
  const edit = () =>
    act(async () => auth.current.patchUser('lin', (user) => ({ ...user, icon: 'new' })));
  await edit();
  expect(auth.current.user).toEqual({ ...LIN, icon: 'new' });
  await act(async () => auth.current.setUser(ZHOU));
  await edit();
  expect(auth.current.user).toEqual(ZHOU);
  await act(() => auth.current.logout());
  await edit();
  expect(auth.current.isLoggedIn).toBe(false);
});

test('the flags are refetched for a new account, but not after an edit of its name', async () => {
  const auth = await start();
  jest.mocked(getFeatureFlags).mockClear();
  await act(async () => auth.current.setUser(LIN));
  await act(async () => auth.current.setUser({ ...LIN, user_name: '溪' }));
  expect(getFeatureFlags).toHaveBeenCalledTimes(1);
});

test('the pending action runs once after a login, the close action once after a cancelled one', async () => {
  const auth = await start();
  jest.useFakeTimers();
  const [action, onClose] = [jest.fn(), jest.fn()];
  auth.current.setPendingAction(action);
  auth.current.executePendingAction();
  expect(action).not.toHaveBeenCalled();
  jest.runAllTimers();
  auth.current.executePendingAction();
  jest.runAllTimers();
  expect(action).toHaveBeenCalledTimes(1);

  auth.current.setPendingAction(action);
  auth.current.setPendingLoginClose(onClose);
  auth.current.setPendingAction(null);
  auth.current.executePendingLoginClose();
  auth.current.setPendingLoginClose(null);
  auth.current.executePendingLoginClose();
  jest.runAllTimers();
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(action).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
