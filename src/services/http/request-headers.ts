import { appVersion, deviceInfo } from '@/platform/device';

import { getDeviceId } from './device-id';
import { getAccessToken, getAuthToken, getBId, getUserId } from './token-store';
import { generateTraceId } from './trace-id';
import { getTrackInfo } from './track-info';

export type HeaderMap = Record<string, string>;

/** The headers of every API request, with or without a login. */
export async function getCommonHeaders(): Promise<HeaderMap> {
  const deviceId = await getDeviceId();
  const trackInfo = await getTrackInfo().catch(() => '');
  return {
    'Anonymous-Id': deviceId,
    IMEI: deviceId,
    'Trace-Id': generateTraceId(),
    'Web-Site': 'android',
    'App-Version': appVersion,
    'User-Agent': `TideWick_${appVersion}`,
    Device: toHeaderJson({
      model: deviceInfo.model,
      brand: deviceInfo.brand,
      manufacturer: deviceInfo.manufacturer,
      osVersion: deviceInfo.osVersion,
      platform: 'android',
    }),
    ...(trackInfo && { trackInfo }),
  };
}

/** The login headers; empty for a guest. */
export function getAuthHeaders(): HeaderMap {
  const login = {
    'Access-Token': getAccessToken(),
    'Auth-Token': getAuthToken(),
    'U-Id': getUserId(),
    'B-Id': getBId(),
  };
  return Object.fromEntries(
    Object.entries(login).filter((entry): entry is [string, string] => Boolean(entry[1])),
  );
}

/** All headers of a JSON request. `extra` overrides headers of the same name. */
export async function buildHeaders(extra: HeaderMap = {}, skipAuth = false): Promise<HeaderMap> {
  return {
    'Content-Type': 'application/json',
    ...(await getCommonHeaders()),
    ...(skipAuth ? {} : getAuthHeaders()),
    ...extra,
  };
}

/** JSON with non-ASCII characters escaped, because HTTP headers can't contain Chinese. */
function toHeaderJson(value: unknown): string {
  return JSON.stringify(value).replace(
    /[^\x20-\x7e]/g,
    (codeUnit) => `\\u${codeUnit.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );
}
