import { asText, storedValue } from '@/platform/storage/stored-value';

const markedTime = storedValue('tidewick_daily_report_notification_pending', asText, null);
const VALID_FOR = 7 * 24 * 60 * 60 * 1000;

/**
 * Remembers that a new user's first daily briefing was requested, so that the app can announce it
 * when it is ready.
 */
export async function markDailyReportPending(): Promise<void> {
  await markedTime.set(String(Date.now()));
}

export async function isDailyReportPending(): Promise<boolean> {
  const stored = await markedTime.get();
  if (!stored) return false;
  const markedAt = Number(stored);
  if (Number.isFinite(markedAt) && Date.now() - markedAt <= VALID_FOR) return true;
  await clearDailyReportPending();
  return false;
}

export async function clearDailyReportPending(): Promise<void> {
  await markedTime.remove();
}
