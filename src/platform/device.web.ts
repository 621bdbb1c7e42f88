import Constants from 'expo-constants';

import type { DeviceInfo } from './device';

// The order matters: Edge's user agent also contains "Chrome", and Chrome's contains "Safari".
const BROWSERS = [
  ['Edg/', 'Edge'],
  ['Firefox/', 'Firefox'],
  ['Chrome/', 'Chrome'],
  ['Safari/', 'Safari'],
] as const;

const SYSTEMS = ['Android', 'iPhone', 'iPad', 'Windows', 'Mac', 'Linux'];

/** The first version number after the system's name. */
function osVersionOf(userAgent: string): string {
  const system = /(?:Windows NT|Android|iPhone OS|CPU OS|Mac OS X) ([\d._]+)/.exec(userAgent);
  return system?.[1]?.replaceAll('_', '.') ?? '';
}

export const deviceInfo: DeviceInfo = {
  // Most browsers don't report the device's model, so use the browser's name.
  model: BROWSERS.find(([mark]) => navigator.userAgent.includes(mark))?.[1] ?? '',
  brand: '',
  manufacturer: /iPhone|iPad|Macintosh/.test(navigator.userAgent) ? 'Apple' : '',
  osName: SYSTEMS.find((name) => navigator.userAgent.includes(name)) ?? '',
  osVersion: osVersionOf(navigator.userAgent),
};

export const appVersion: string = Constants.expoConfig?.version ?? '';

export async function getAndroidId(): Promise<string | null> {
  return null;
}
