import { getAndroidId } from '@/platform/device';
import { getSecureItem, setSecureItem } from '@/platform/storage/secure-store';

const STORAGE_KEY = 'tidewick_device_id';

let deviceId: Promise<string> | null = null;

/**
 * Returns an id of this device, independent of the login. Despite its prefix, it isn't an IMEI but
 * the Android ID or a random UUID. Never rejects.
 */
export function getDeviceId(): Promise<string> {
  deviceId ??= findRawId().then((rawId) => `IMEI-${rawId}`);
  return deviceId;
}

async function findRawId(): Promise<string> {
  try {
    const stored = await getSecureItem(STORAGE_KEY);
    if (stored) return stored;
  } catch {
    // The stored id may still exist although it can't be read now, so don't overwrite it.
    return newRawId();
  }
  const rawId = await newRawId();
  await setSecureItem(STORAGE_KEY, rawId).catch(() => {});
  return rawId;
}

async function newRawId(): Promise<string> {
  return (await getAndroidId().catch(() => null)) || randomUuid();
}

function randomUuid(): string {
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'
    .replace(/[xy]/g, (letter) => {
      const digit = Math.floor(Math.random() * 16);
      return (letter === 'y' ? (digit & 0x3) | 0x8 : digit).toString(16);
    })
    .toUpperCase();
}
