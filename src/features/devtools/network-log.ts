import type { NetworkLogRecord } from '@/services/http/logs';
import { twoDigits } from '@/ui/format/time';

/** Parses a log file, newest record first. Invalid lines are skipped. */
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

/** Local time, for example "14:05:09". Empty if the timestamp is invalid. */
export function clockOf(timestamp: unknown): string {
  const date = new Date(String(timestamp));
  if (Number.isNaN(date.getTime())) return '';
  return [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':');
}

export const toIndentedJson = (value: unknown) => JSON.stringify(value, null, 2);
