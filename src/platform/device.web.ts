import Constants from 'expo-constants';
import * as Device from 'expo-device';

import type { DeviceInfo } from './device';

// Most browsers also name those that they descend from, so the order matters.
const BROWSERS = [
  ['Edg/', 'Edge'],
  ['Firefox/', 'Firefox'],
  ['Chrome/', 'Chrome'],
  ['Safari/', 'Safari'],
] as const;

export const deviceInfo: DeviceInfo = {
  model: BROWSERS.find(([mark]) => navigator.userAgent.includes(mark))?.[1] ?? '',
  brand: '',
  manufacturer: Device.manufacturer ?? '',
  osVersion: Device.osVersion ?? '',
};

export const appVersion: string = Constants.expoConfig?.version ?? '';

export async function getAndroidId(): Promise<string | null> {
  return null;
}
