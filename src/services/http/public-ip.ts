/*
 * Finds the public IPv4 address by asking the services of `PUBLIC_IP_SERVICES` in order until one
 * returns a match. The first address found is kept in `cachedAddress` and not looked up again.
 */
import { withTimeLimit } from '@/platform/time-limit';
import { PUBLIC_IP_SERVICES } from '@/settings';

const TIME_LIMIT_MS = 3000;
const IPV4 = /^\d{1,3}(\.\d{1,3}){3}$/;

let cachedAddress = '';
let pendingLookup: Promise<string> | null = null;

/** Returns the device's public IPv4 address, or an empty string if no service returns one. */
export async function fetchPublicIP(): Promise<string> {
  if (cachedAddress) return cachedAddress;
  // Simultaneous callers share one lookup. Clearing it afterwards lets a later call try again if
  // no address was found.
  pendingLookup ??= lookUp().finally(() => {
    pendingLookup = null;
  });
  return pendingLookup;
}

export function prefetchPublicIP(): void {
  void fetchPublicIP();
}

export function getPublicIPCached(): string {
  return cachedAddress;
}

async function lookUp(): Promise<string> {
  for (const service of PUBLIC_IP_SERVICES) {
    // A timeout, network error or invalid JSON counts as an empty answer, so the next service gets
    // its turn.
    const ip = await requestAddress(service).catch(() => '');
    if (IPV4.test(ip)) {
      cachedAddress = ip;
      return cachedAddress;
    }
  }
  return '';
}

async function requestAddress({
  url,
  format,
}: (typeof PUBLIC_IP_SERVICES)[number]): Promise<string> {
  const response = await withTimeLimit(TIME_LIMIT_MS, (signal) => fetch(url, { signal }));
  if (!response.ok) return '';
  const text = await response.text();
  return format === 'json' ? (JSON.parse(text) as { ip: string }).ip : text.trim();
}
