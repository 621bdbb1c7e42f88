import { requestNotificationPermission } from '@/platform/notifications';
import { bindDevice } from '@/services/api/push';
import { getDeviceId } from '@/services/http/device-id';
import { JPUSH_APP_KEY } from '@/settings';
import { analytics } from '@/shell/analytics/analytics';
import { resolveIntentUrl } from '@/shell/intents/resolve-intent-url';

import { buildPushClickedEvent, isPushIntentUrl } from './push-clicked-event';
import { findPushSdk, type PushNotification, type PushSdk } from './push-sdk';
import { cacheRegistrationId } from './push-storage';

/**
 * Time for the app to come to the foreground and mount its screens before a notification's route is
 * opened, in milliseconds.
 */
const OPEN_DELAY = 300;

let sequence = 0;

/**
 * Connects the app to the push service: registers the device and opens tapped notifications.
 * Without the native module, it only reports campaign links.
 */
export function createPushService() {
  const openedNotifications = new Set<string>();
  let isStarted = false;
  let isListening = false;
  let accountId: string | null = null;
  let openRoute: (route: string) => void = () => {};

  async function callSdk<T>(
    task: string,
    call: (sdk: PushSdk) => Promise<T>,
  ): Promise<T | undefined> {
    const sdk = findPushSdk();
    if (!sdk) return undefined;
    try {
      return await call(sdk);
    } catch (error) {
      console.error(`[JPush] Failed to ${task}:`, error);
      return undefined;
    }
  }

  const setTags = (tags: string[]) =>
    callSdk('set tags', (sdk) => sdk.setTags({ sequence: ++sequence, tags }));

  const setAlias = (alias: string) =>
    callSdk('set alias', (sdk) => sdk.setAlias({ sequence: ++sequence, alias }));

  async function setDeviceAlias(): Promise<void> {
    await setAlias((await getDeviceId()).replaceAll('-', ''));
  }

  const bindRegistrationId = () =>
    callSdk('bind registration ID', async (sdk) => {
      const { registerID } = await sdk.getRegistrationID();
      if (!registerID) {
        console.warn('[JPush] Registration ID is empty, skip binding');
        return;
      }
      await cacheRegistrationId(registerID);
      await bindDevice({ reg_id: registerID });
    });

  /**
   * Registers the device, and the account if there is one. `setTags` removes the last account's
   * tag; otherwise the device would still receive its notifications.
   */
  function bindAccount(): void {
    if (accountId) void setTags([accountId]);
    void bindRegistrationId();
  }

  function openNotification({ messageID, title, extras }: PushNotification): void {
    const url = extras?.url ?? '';
    const key = messageID || url;
    if (openedNotifications.has(key)) return;
    if (key) openedNotifications.add(key);

    reportClick({
      url,
      messageId: messageID,
      title,
      businessOperationCode: extras?.business_operation_code,
    });
    const route = resolveIntentUrl(url);
    if (!route) return;
    setTimeout(() => {
      try {
        openRoute(route);
      } catch (error) {
        console.error('[JPush] Failed to handle notification route:', error);
      }
    }, OPEN_DELAY);
  }

  function reportClick(link: Parameters<typeof buildPushClickedEvent>[0]): void {
    const event = buildPushClickedEvent(link);
    if (event) analytics.capture('push_notification_clicked', event);
  }

  return {
    /** Listens to the push service's events until the process ends. */
    listen(): void {
      const sdk = findPushSdk();
      if (!sdk || isListening) return;
      isListening = true;
      sdk.addListener('connect', ({ connectEnable }) => {
        if (!connectEnable) return;
        // Calls made before the service was connected are lost, so repeat them.
        bindAccount();
        void setDeviceAlias();
      });
      sdk.addListener('notification', (notification) => {
        if (notification.notificationEventType === 'notificationOpened') {
          openNotification(notification);
        }
      });
    },

    setAccount(uid: string): void {
      accountId = uid;
      bindAccount();
    },

    /** Sets the function that opens the route of a tapped notification. */
    setOpenRoute(open: (route: string) => void): void {
      openRoute = open;
    },

    reportCampaignLink(link: string | null): void {
      if (link && isPushIntentUrl(link)) reportClick({ url: link });
    },

    operations: {
      /** Starts the service once, and asks the user for the notification permission. */
      requestNotificationPermission: () =>
        callSdk('start', async (sdk) => {
          if (isStarted) return;
          isStarted = true;
          await sdk.init({
            appKey: JPUSH_APP_KEY,
            channel: 'developer-default',
            production: true,
          });
          void setDeviceAlias();
          await requestNotificationPermission().catch(() => {});
        }),
      getRegistrationId: () =>
        callSdk('get registration ID', async (sdk) => (await sdk.getRegistrationID()).registerID),
      bindRegistrationId,
      setTags,
      addTags: (tags: string[]) =>
        callSdk('add tags', (sdk) => sdk.addTags({ sequence: ++sequence, tags })),
      setAlias,
      deleteAlias: () =>
        callSdk('delete alias', (sdk) => sdk.deleteAlias({ sequence: ++sequence })),
      setBadge: (count: number) =>
        callSdk('set badge', (sdk) => sdk.setBadge({ badge: count, appBadge: count })),
      clearNotifications: () =>
        callSdk('clear notifications', (sdk) => sdk.clearAllNotifications()),
    },
  };
}
