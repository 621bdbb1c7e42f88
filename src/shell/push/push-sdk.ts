import { findNativeModule } from '@/platform/native-module';

export interface PushNotification {
  notificationEventType: string;
  messageID?: string;
  title?: string;
  extras?: { url?: string; business_operation_code?: string };
}

interface PushEvents {
  connect: (event: { connectEnable: boolean }) => void;
  notification: (event: PushNotification) => void;
}

/** The part of the push service's native module that the app uses. */
export interface PushSdk {
  init(options: { appKey: string; channel: string; production: boolean }): Promise<void>;
  isNotificationEnabled(): Promise<boolean>;
  getRegistrationID(): Promise<{ registerID: string }>;
  /** Replaces all tags of the device. */
  setTags(options: { sequence: number; tags: string[] }): Promise<void>;
  addTags(options: { sequence: number; tags: string[] }): Promise<void>;
  setAlias(options: { sequence: number; alias: string }): Promise<void>;
  deleteAlias(options: { sequence: number }): Promise<void>;
  setBadge(options: { badge: number; appBadge: number }): Promise<void>;
  clearAllNotifications(): Promise<void>;
  addListener<Name extends keyof PushEvents>(name: Name, listener: PushEvents[Name]): unknown;
}

export function findPushSdk(): PushSdk | null {
  return findNativeModule<PushSdk>('JPushModule');
}
