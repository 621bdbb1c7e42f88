import type { TidewickDaily } from '@/services/api/types/daily';

const SHOWN_ID_LENGTH = 10;

/** Name of the user for whom a briefing was generated. */
export function briefingUserName({
  user_nickname,
  user_id,
}: NonNullable<TidewickDaily['user']> = {}) {
  return user_nickname || `用户_${user_id?.slice(-SHOWN_ID_LENGTH) || '未知'}`;
}
