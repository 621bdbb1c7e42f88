import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';

/** State of a day's card in the home tab. */
export type DailyCardType =
  'not_triggered' | 'not_completed' | 'pending' | 'completed_read' | 'completed_unread';

export function getDailyCardType(
  isOn: boolean,
  generateStatus?: Status,
  hasRead?: boolean,
): DailyCardType {
  if (!isOn) return 'not_triggered';
  if (generateStatus === Status.Pending) return 'pending';
  if (generateStatus === Status.Completed) return hasRead ? 'completed_read' : 'completed_unread';
  return 'not_completed';
}
