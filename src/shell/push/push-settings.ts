import { openAppSettings } from '@/platform/system-settings';
import { toast } from '@/ui/toast';

import { findPushSdk } from './push-sdk';

/** Whether the system lets the app show notifications. */
export async function checkPushAction(): Promise<boolean> {
  try {
    return (await findPushSdk()?.isNotificationEnabled()) ?? false;
  } catch (error) {
    console.error('Failed to check push status:', error);
    return false;
  }
}

export async function openPushSettings(): Promise<void> {
  try {
    await openAppSettings();
  } catch (error) {
    console.error('Failed to open push settings:', error);
    toast.text('请在系统设置中启用推送通知');
  }
}
