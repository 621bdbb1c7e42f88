import { useEffect, useEffectEvent, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

import type { TidewickDaily } from '@/services/api/types/daily';
import { useAnalytics } from '@/shell/analytics/analytics';

const COMPLETED_PERCENT = 95;

/** Reports how long a briefing was open, how far it was scrolled, and when its end is reached. */
export function useDailyReadingTracking(dailyId = '', daily?: TidewickDaily) {
  const { capture } = useAnalytics();
  const reading = useRef({ since: 0, progress: 0, isCompleted: false });
  const content_entity = {
    entity_type: 'daily',
    entity_id: dailyId,
    entity_title: daily?.title ?? '',
    daily_id: dailyId,
  };

  const captureReadingCompleted = (daily_type: string) => {
    if (reading.current.isCompleted) return;
    reading.current.isCompleted = true;
    capture('daily_reading_completed', { content_entity, daily_type });
  };

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const distance = contentSize.height - layoutMeasurement.height;
    if (distance <= 0) return;
    const progress = Math.min(100, Math.round((contentOffset.y / distance) * 100));
    reading.current.progress = progress;
    if (progress >= COMPLETED_PERCENT) captureReadingCompleted('manual');
  };

  const reportDuration = useEffectEvent(() => {
    const { since, progress } = reading.current;
    const consume_detail = { duration: Date.now() - since, progress };
    capture('content_duration', { content_entity, consume_detail });
  });
  useEffect(() => {
    reading.current.since = Date.now();
    return () => reportDuration();
  }, []);

  return { handleScroll, captureReadingCompleted };
}
