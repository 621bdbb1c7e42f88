import { publicClient } from '@/services/http/clients';
import { hasValidToken } from '@/services/http/token-store';

import type {
  CalDailyResponse,
  CalDailyRequest,
  DailyResponse,
  DailyListResponse,
  DailyListRequest,
  DailyPollingResponse,
  DailyPollingRequest,
  DailyRequest,
  DailyVoiceInfo,
} from './types/daily';

/** Starts the generation of the briefing for the day of `upper_time`, by default for today. */
export function calTidewickDaily({
  upper_time,
  force_cal,
  new_user,
  model_name,
}: CalDailyRequest = {}) {
  return publicClient.post<CalDailyResponse>('/api/tidewick/v1/tidewick_daily/cal', {
    upper_time: toBriefingTime(upper_time),
    force_cal,
    new_user,
    model_name,
  });
}

/**
 * Returns the current time if `unixSeconds` is missing or is today, otherwise the start of its day.
 * In Unix seconds.
 */
function toBriefingTime(unixSeconds?: number): number {
  const now = new Date();
  const day = unixSeconds === undefined ? now : new Date(unixSeconds * 1000);
  const isToday = day.toDateString() === now.toDateString();
  return Math.floor((isToday ? now.getTime() : day.setHours(0, 0, 0, 0)) / 1000);
}

export function listTidewickDaily({
  cursor,
  limit = 20,
  date_lower,
  date_upper,
}: DailyListRequest) {
  return publicClient.post<DailyListResponse | null>('/api/tidewick/v1/tidewick_daily/list', {
    cursor,
    limit,
    date_lower,
    date_upper,
  });
}

export function getTidewickDaily({ daily_id, query_generated, model_name }: DailyRequest) {
  return publicClient.post<DailyResponse>('/api/tidewick/v1/tidewick_daily/get', {
    daily_id,
    query_generated,
    model_name,
  });
}

export function getTidewickDailyVoiceInfo({ daily_id }: { daily_id: string }) {
  return publicClient.post<DailyVoiceInfo>('/api/tidewick/v1/tidewick_daily/get_voice_info', {
    daily_id,
  });
}

/**
 * The app calls this repeatedly in the background. For guests, `skipAuth` keeps a login-required
 * response from opening the login.
 */
export function tidewickDailyPolling({ daily_list }: DailyPollingRequest) {
  return publicClient.post<DailyPollingResponse>(
    '/api/tidewick/v1/tidewick_daily/polling',
    { daily_list },
    { skipAuth: !hasValidToken() },
  );
}
