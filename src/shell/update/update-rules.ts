import { type AppVersionInfo, UpdateType } from '@/services/api/types/version';

function splitVersion(version: string): number[] {
  return version
    .replace(/^v/i, '')
    .split('.')
    .map((part) => parseInt(part, 10) || 0);
}

/** -1 when `a` is older than `b`, 1 when it is newer, 0 when they are equal. */
export function compareVersions(a: string, b: string): -1 | 0 | 1 {
  const [left, right] = [splitVersion(a), splitVersion(b)];
  for (let index = 0; index < Math.max(left.length, right.length); index++) {
    const difference = (left[index] ?? 0) - (right[index] ?? 0);
    if (difference !== 0) return difference < 0 ? -1 : 1;
  }
  return 0;
}

export function shouldShowUpdate(
  { version, update_type = UpdateType.None }: AppVersionInfo,
  skippedVersion: string | null,
  installedVersion: string,
): boolean {
  if (compareVersions(installedVersion, version) >= 0) return false;
  if (update_type === UpdateType.None) return false;
  return update_type !== UpdateType.Optional || skippedVersion !== version;
}

/**
 * Whether a URL opens a web page or an app store. Other schemes could open something else on the
 * device.
 */
export function isDownloadUrl(url: string): boolean {
  return /^(https?|market):\/\/[^/]/i.test(url);
}
