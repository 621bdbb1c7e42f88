import type { NetworkLogRecord } from '@/services/http/logs';

/** The records of a log file, the newest first. What is no record is left out. */
export function parseNetworkLog(text: string): Partial<NetworkLogRecord>[] {
  return text.split('\n').flatMap(parseLine).reverse();
}

function parseLine(line: string): Partial<NetworkLogRecord>[] {
  try {
    const record: unknown = JSON.parse(line);
    return typeof record === 'object' && record !== null && !Array.isArray(record) ? [record] : [];
  } catch {
    return [];
  }
}

const pad = (part: number) => String(part).padStart(2, '0');

/** Hours, minutes and seconds on the device's clock. */
export function clockOf(timestamp: unknown): string {
  const date = new Date(String(timestamp));
  if (Number.isNaN(date.getTime())) return '';
  return [date.getHours(), date.getMinutes(), date.getSeconds()].map(pad).join(':');
}

export const indented = (value: unknown) => JSON.stringify(value, null, 2);
