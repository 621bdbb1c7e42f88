import { appVersion, deviceInfo, getAndroidId } from '@/platform/device';

import { getDeviceId } from './device-id';
import { getEnv, type Environment } from './environment';
import { encrypt } from './payload-cipher';
import { getPublicIPCached, prefetchPublicIP } from './public-ip';

let oaid = '';
let cachedTrackInfo: { env: Environment; text: string } | null = null;

/** Sets the advertising identifier. An empty one is ignored. */
export function setOAID(next: string): void {
  if (!next || next === oaid) return;
  oaid = next;
  cachedTrackInfo = null;
}

/**
 * The encrypted device description that is sent with every request. It is cached, with the IP
 * address that was known when it was created.
 */
export async function getTrackInfo(): Promise<string> {
  if (cachedTrackInfo?.env === getEnv()) return cachedTrackInfo.text;
  const ids = await readIds();
  // No `await` after this line: a new advertising identifier that is set during it would be lost.
  cachedTrackInfo = { env: getEnv(), text: encrypt(JSON.stringify(buildTrackInfoData(ids))) };
  return cachedTrackInfo.text;
}

/** The device description as unencrypted JSON. */
export async function getTrackInfoRaw(): Promise<string> {
  return JSON.stringify(buildTrackInfoData(await readIds()));
}

interface DeviceIds {
  deviceId: string;
  androidId: string;
}

async function readIds(): Promise<DeviceIds> {
  prefetchPublicIP();
  const [deviceId, androidId] = await Promise.all([getDeviceId(), getAndroidId()]);
  return { deviceId, androidId: androidId ?? '' };
}

/** The server requires these names with their mixed case. */
function buildTrackInfoData({ deviceId, androidId }: DeviceIds) {
  return {
    MODEL: deviceInfo.model,
    OS_TYPE: 'android',
    OS_VERSION: deviceInfo.osVersion,
    IDFA: '',
    MAC: '',
    IMEI: deviceId,
    IP_V4: getPublicIPCached(),
    IP_V6: '',
    UA: `TideWick_${appVersion}`,
    CAID: '',
    OAID: oaid,
    IDFV: '',
    ANDROID_ID: androidId,
    device_brand: deviceInfo.brand,
    device_manufacturer: deviceInfo.manufacturer,
    appVersion,
  };
}
