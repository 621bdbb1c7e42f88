import { act, renderHook } from '@testing-library/react-native';

import { keyValueStore } from '@/platform/storage/key-value-store';

import { getEnv, setCurrentEnv } from './environment';
import { EnvProvider, restoreEnvironment, useEnv } from './EnvProvider';

beforeEach(async () => {
  await keyValueStore.clear();
  setCurrentEnv('prod');
});

async function start() {
  await restoreEnvironment();
  return renderHook(useEnv, { wrapper: EnvProvider }).result;
}

test.each([
  ['qa', '1', 'qa'],
  ['qa', null, 'prod'],
  ['local', '1', 'prod'],
  ['nonsense', '1', 'prod'],
])('with "%s" stored and the debug flag %s, the app starts in "%s"', async (stored, flag, env) => {
  await keyValueStore.setItem('tidewick_env', stored);
  if (flag) await keyValueStore.setItem('tidewick_debug_unlocked', flag);
  const result = await start();
  expect(result.current).toMatchObject({ env, debugEnabled: flag === '1' });
  expect(getEnv()).toBe(env);
});

test('the app starts even if the storage cannot be read', async () => {
  jest.spyOn(keyValueStore, 'getItem').mockRejectedValueOnce(new Error('locked'));
  expect((await start()).current).toMatchObject({ env: 'prod', debugEnabled: false });
});

test('locking the developer mode switches back to "prod"', async () => {
  const result = await start();
  await act(() => result.current.unlockDebug());
  await act(() => result.current.setEnv('local'));
  expect(result.current).toMatchObject({ env: 'local', debugEnabled: true });
  expect(getEnv()).toBe('local');
  await act(() => result.current.lockDebug());
  expect(result.current).toMatchObject({ env: 'prod', debugEnabled: false });
  expect(getEnv()).toBe('prod');
  await expect(keyValueStore.getItem('tidewick_env')).resolves.toBe('prod');
  await expect(keyValueStore.getItem('tidewick_debug_unlocked')).resolves.toBeNull();
});
