import { keyValueStore } from '@/platform/key-value-store';

const KEY = 'tidewick_daily_report_notification_pending';
const VALID_FOR = 7 * 24 * 60 * 60 * 1000;

/** Remembers that a new reader's first briefing was asked for and is to be announced. */
export async function markDailyReportPending(): Promise<void> {
  await keyValueStore.setItem(KEY, String(Date.now())).catch(() => {});
}

export async function isDailyReportPending(): Promise<boolean> {
  const stored = await keyValueStore.getItem(KEY).catch(() => null);
  if (!stored) return false;
  const markedAt = Number(stored);
  if (Number.isFinite(markedAt) && Date.now() - markedAt <= VALID_FOR) return true;
  await clearDailyReportPending();
  return false;
}

export async function clearDailyReportPending(): Promise<void> {
  await keyValueStore.removeItem(KEY).catch(() => {});
}
