import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { onReturnToForeground } from '@/platform/foreground';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { type AppVersionInfo, UpdateType } from '@/services/api/types/version';
import {
  mockResponse,
  renderWithCache,
  resetTransport,
  settle,
} from '@/services/query/test-transport';
import { ThemeContextProvider } from '@/ui/theme';

import { compareVersions, isDownloadUrl } from './update-rules';
import { UpdateModal } from './UpdateModal';
import { useAppUpdateCheck } from './use-app-update-check';

jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));
jest.mock('@/platform/foreground', () => ({ onReturnToForeground: jest.fn(() => () => {}) }));
jest.mock('expo-constants', () => ({ expoConfig: { version: '1.4.0' } }));

const { Optional, OptionalEveryTime, Force, None } = UpdateType;

test.each([
  ['1.2', '1.2.0', 0],
  ['1.10', '1.9', 1],
  ['1.9.9', 'V2.0', -1],
  ['v1.x.3', '1.0.2', 1],
])('%s against %s', (a, b, result) => {
  expect(compareVersions(a, b)).toBe(result);
  expect(compareVersions(b, a)).toBe(0 - result);
});

test.each([
  ['https://example.com/app.apk', true],
  ['market://details?id=app', true],
  ['', false],
  ['javascript:alert(1)', false],
  ['file:///sdcard/app.apk', false],
  ['intent://x#Intent;end', false],
])('"%s" may be opened: %s', (url, allowed) => {
  expect(isDownloadUrl(url)).toBe(allowed);
});

describe('the check', () => {
  const release = (update_type: UpdateType, version = '1.5.0'): AppVersionInfo => ({
    version,
    update_type,
    download_url: 'https://example.com/app',
  });
  let latest: AppVersionInfo | undefined;

  const returnToForeground = async () => {
    act(jest.mocked(onReturnToForeground).mock.lastCall![0]);
    await settle();
  };
  async function start(update?: AppVersionInfo) {
    latest = update;
    mockResponse('/app_version/latest', () => ({ app_version: latest }));
    const { result } = renderWithCache(useAppUpdateCheck);
    await settle();
    return result;
  }

  afterEach(async () => {
    resetTransport();
    await keyValueStore.clear();
  });

  test.each([
    [undefined],
    [release(None)],
    [{ version: '1.5.0' }],
    [release(Force, '1.4.0')],
    [release(OptionalEveryTime, '1.3.9')],
  ])('stays silent for %j', async (update) => {
    expect((await start(update)).current).toMatchObject({ visible: false, updateInfo: null });
  });

  test('a skipped version is not offered again, a newer one is', async () => {
    const check = await start(release(Optional));
    expect(check.current).toMatchObject({ visible: true, isForceUpdate: false });
    await act(() => check.current.handleSkip());
    await returnToForeground();
    expect(check.current.visible).toBe(false);
    latest = release(Optional, '1.6.0');
    await returnToForeground();
    expect(check.current.updateInfo?.version).toBe('1.6.0');
  });

  test('a repeated update prompt returns after a skip, but not from a check started before it', async () => {
    const check = await start(release(OptionalEveryTime));
    await act(async () => {
      jest.mocked(onReturnToForeground).mock.lastCall![0]();
      await check.current.handleSkip();
    });
    await settle();
    expect(check.current.visible).toBe(false);
    await returnToForeground();
    expect(check.current.visible).toBe(true);
  });

  test('a version can be skipped even if that cannot be stored', async () => {
    const check = await start(release(Optional));
    jest.mocked(keyValueStore.setItem).mockRejectedValueOnce(new Error('full'));
    await act(() => check.current.handleSkip());
    await returnToForeground();
    expect(check.current.visible).toBe(false);
  });

  test('a forced update opens its download page and stays visible, also offline', async () => {
    const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
    const check = await start(release(Force));
    act(() => check.current.handleUpdate());
    expect(open).toHaveBeenCalledWith('https://example.com/app');
    mockResponse('/app_version/latest', () => {
      throw new Error('offline');
    });
    await returnToForeground();
    expect(check.current).toMatchObject({ visible: true, isForceUpdate: true });
  });
});

test('a forced update cannot be skipped', () => {
  const [onUpdate, onSkip] = [jest.fn(), jest.fn()];
  const prompt = (isForceUpdate: boolean) => (
    <UpdateModal
      visible
      updateInfo={{ version: '2.0', update_type: Optional, title: '', description: '' }}
      isForceUpdate={isForceUpdate}
      onUpdate={onUpdate}
      onSkip={onSkip}
    />
  );
  const { rerender } = render(prompt(false), { wrapper: ThemeContextProvider });
  screen.getByText('发现新版本');
  screen.getByText('有新的版本，是否立即更新？');
  fireEvent.press(screen.getByText('暂不更新'));
  expect(onSkip).toHaveBeenCalledTimes(1);

  rerender(prompt(true));
  expect(screen.queryByText('暂不更新')).toBeNull();
  fireEvent.press(screen.getByTestId('dialog-backdrop'));
  fireEvent.press(screen.getByText('立即更新'));
  expect([onUpdate, onSkip].map((mock) => mock.mock.calls.length)).toEqual([1, 1]);
});
