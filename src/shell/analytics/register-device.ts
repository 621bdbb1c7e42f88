import { Platform } from 'react-native';

import { deviceInfo } from '@/platform/device';
import { tryGetPostHogClient } from '@/services/http/analytics-client';
import { getDeviceId } from '@/services/http/device-id';

export const deviceProperties = {
  $device_type: 'Android',
  $device_name: deviceInfo.model || 'Unknown',
  $device_manufacturer: deviceInfo.manufacturer || 'Unknown',
  $os_name: deviceInfo.osName || 'android',
  $os_version: deviceInfo.osVersion || String(Platform.Version),
};

/** Adds the device's properties to all later events. `reset` of the PostHog client removes them. */
export async function registerDevice(): Promise<void> {
  const imei = await getDeviceId();
  tryGetPostHogClient()?.register({ imei, ...deviceProperties });
}
