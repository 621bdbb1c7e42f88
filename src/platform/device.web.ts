import Constants from 'expo-constants';

import type { DeviceInfo } from './device';

// Most browsers also name those that they descend from, so the order matters.
const BROWSERS = [
  ['Edg/', 'Edge'],
  ['Firefox/', 'Firefox'],
  ['Chrome/', 'Chrome'],
  ['Safari/', 'Safari'],
] as const;

const SYSTEMS = ['Android', 'iPhone', 'iPad', 'Windows', 'Mac', 'Linux'];

/** The first version number that follows the system's name. */
function osVersionOf(userAgent: string): string {
  const system = /(?:Windows NT|Android|iPhone OS|CPU OS|Mac OS X) ([\d._]+)/.exec(userAgent);
  return system?.[1]?.replaceAll('_', '.') ?? '';
}

export const deviceInfo: DeviceInfo = {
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
