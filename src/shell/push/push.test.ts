import { setNativeModuleForTests } from '@/platform/native-module';
import { openAppSettings } from '@/platform/system-settings';
import { bindDevice } from '@/services/api/push';
import { setPostHogClient } from '@/services/http/analytics-client';
import { useToastStore } from '@/ui/toast';

import { buildPushClickedEvent, isPushIntentUrl } from './push-clicked-event';
import type { PushNotification, PushSdk } from './push-sdk';
import { createPushService } from './push-service';
import { checkPushAction, openPushSettings } from './push-settings';
import { getCachedRegistrationId } from './push-storage';

jest.mock('@/platform/notifications', () => ({
  requestNotificationPermission: jest.fn(() => Promise.reject(new Error('no activity'))),
}));
jest.mock('@/platform/system-settings', () => ({ openAppSettings: jest.fn() }));
jest.mock('@/services/api/push', () => ({ bindDevice: jest.fn(async () => {}) }));
jest.mock('@/services/http/device-id', () => ({ getDeviceId: async () => 'IMEI-12-34' }));

const capture = jest.fn();
const openRoute = jest.fn();

/** A fake SDK, with the device's tags, alias and badge as the push service stores them. */
function createFakeSdk() {
  const device = { tags: [] as string[], alias: '', badge: 5 };
  const listeners: Record<string, (event: never) => void> = {};
  const sdk = {
    init: jest.fn(async () => {}),
    isNotificationEnabled: jest.fn(async () => true),
    getRegistrationID: jest.fn(async () => ({ registerID: 'reg-1' })),
    setTags: async ({ tags }) => void (device.tags = tags),
    addTags: async ({ tags }) => void device.tags.push(...tags),
    setAlias: async ({ alias }) => void (device.alias = alias),
    deleteAlias: async () => void (device.alias = ''),
    setBadge: async ({ badge }) => void (device.badge = badge),
    clearAllNotifications: async () => {},
    addListener: jest.fn((name, listener) => (listeners[name] = listener)),
  } satisfies PushSdk;
  const emit = (name: string, event: object) => listeners[name]?.(event as never);
  return { ...sdk, device, emit };
}

let sdk: ReturnType<typeof createFakeSdk>;
let push: ReturnType<typeof createPushService>;

const settle = () => jest.advanceTimersByTimeAsync(0);

function open(notification: Partial<PushNotification>) {
  sdk.emit('notification', { notificationEventType: 'notificationOpened', ...notification });
  jest.advanceTimersByTime(300);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation();
  setPostHogClient({ capture } as never);
  sdk = createFakeSdk();
  setNativeModuleForTests('JPushModule', sdk);
  push = createPushService();
  push.setOpenRoute(openRoute);
  push.listen();
});

afterEach(() => jest.useRealTimers());

test('another account replaces the previous tags', async () => {
  push.setAccount('lin');
  push.setAccount('zhou');
  await settle();
  expect(sdk.device.tags).toEqual(['zhou']);
  expect(bindDevice).toHaveBeenLastCalledWith({ reg_id: 'reg-1' });
  expect(await getCachedRegistrationId()).toBe('reg-1');
});

test('a new connection sends tags, alias and registration id again', async () => {
  push.setAccount('lin');
  await settle();
  sdk.device.tags = [];
  jest.mocked(bindDevice).mockClear().mockRejectedValueOnce(new Error('offline'));
  sdk.emit('connect', { connectEnable: false });
  await settle();
  expect(bindDevice).not.toHaveBeenCalled();
  sdk.emit('connect', { connectEnable: true });
  await settle();
  expect(sdk.device).toMatchObject({ tags: ['lin'], alias: 'IMEI1234' });
  expect(bindDevice).toHaveBeenCalledTimes(1);
});

test('a device without a registration id is not bound', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  sdk.getRegistrationID.mockResolvedValue({ registerID: '' });
  await push.operations.bindRegistrationId();
  expect(bindDevice).not.toHaveBeenCalled();
});

test('the service starts once, even if the permission request fails', async () => {
  const { requestNotificationPermission } = push.operations;
  await Promise.all([requestNotificationPermission(), requestNotificationPermission()]);
  expect(sdk.init).toHaveBeenCalledTimes(1);
  expect(sdk.device.alias).toBe('IMEI1234');
  expect(console.error).not.toHaveBeenCalled();
});

test('a notification is opened and reported once', () => {
  const url = 'tidewick://article-detail?id=once';
  open({ messageID: 'm1', title: '早报', extras: { url, business_operation_code: 'op' } });
  open({ messageID: 'm1', extras: { url } });
  expect(openRoute.mock.calls).toEqual([['/article-detail?id=once']]);

  open({ messageID: 'm2', extras: { url } });
  expect(openRoute).toHaveBeenCalledTimes(2);
  expect(capture.mock.calls).toEqual([
    [
      'push_notification_clicked',
      {
        message_id: 'm1',
        title: '早报',
        push_url: url,
        resolved_route: '/article-detail?id=once',
        business_operation_code: 'op',
      },
    ],
  ]);
});

test('a notification without a known route opens nothing', () => {
  open({});
  open({});
  expect(capture).not.toHaveBeenCalled();
  open({ extras: { url: 'https://evil.test/debug-panel' } });
  expect(capture).toHaveBeenCalledTimes(1);
  expect(capture.mock.lastCall[1]).toMatchObject({ resolved_route: '' });
  sdk.emit('notification', {
    notificationEventType: 'notificationArrived',
    extras: { url: 'tidewick://channel-list' },
  });
  jest.runAllTimers();
  expect(openRoute).not.toHaveBeenCalled();
});

test('campaign links are recognized by their pushPlan parameter', () => {
  const link = 'https://h5.tidewick.test/topic-detail?id=1&pushPlan=spring';
  expect(isPushIntentUrl('tidewick://channel-list?pushPlan=')).toBe(false);
  push.reportCampaignLink('tidewick://channel-list?plan=1');
  push.reportCampaignLink(link);
  push.reportCampaignLink(link);
  expect(capture).toHaveBeenCalledTimes(1);
  expect(capture.mock.lastCall[1]).toMatchObject({
    message_id: '',
    business_operation_code: 'spring',
  });
});

test('a link is reported again after 200 other links', () => {
  expect(buildPushClickedEvent({ url: 'link' })).not.toBeNull();
  expect(buildPushClickedEvent({ url: 'link' })).toBeNull();
  for (let index = 0; index < 200; index += 1) buildPushClickedEvent({ url: `link-${index}` });
  expect(buildPushClickedEvent({ url: 'link' })).not.toBeNull();
});

test('without the native module nothing happens', async () => {
  setNativeModuleForTests('JPushModule', null);
  push.setAccount('lin');
  await push.operations.requestNotificationPermission();
  await settle();
  expect(bindDevice).not.toHaveBeenCalled();
  expect(await checkPushAction()).toBe(false);
});

test('a toast tells the user where the settings are if they cannot be opened', async () => {
  jest.mocked(openAppSettings).mockRejectedValueOnce(new Error('none'));
  await openPushSettings();
  expect(useToastStore.getState()).toMatchObject({
    type: 'text',
    text: '请在系统设置中启用推送通知',
  });
});
