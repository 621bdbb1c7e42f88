import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';

import { dailyEntity } from '@/components/daily/daily-entity';
import { dayBounds, isSameDay } from '@/components/daily/days';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { reportOpStatus } from '@/services/api/status';
import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';
import { OpStatusType } from '@/services/api/types/status';
import { AccountChangedError, getUserMessage } from '@/services/http/errors';
import { markDailyEnabled, useCalDaily, useDailyList } from '@/services/query/daily';
import { queryKeys } from '@/services/query/keys';
import { useAnalytics } from '@/shell/analytics/analytics';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

const FAILURE_TEXT = '开启失败，请稍后重试';

/**
 * `enable` turns on the daily briefing and opens today's. `onWait` is called instead if today's
 * briefing must be generated and isn't ready at once.
 */
export function useEnableDaily(onWait: () => void) {
  const cache = useQueryClient();
  const router = useRouter();
  const runWhenFocused = useRunWhenFocused();
  const { capture } = useAnalytics();
  const { busy, run } = useScreenTask();
  const { mutateAsync: calculate } = useCalDaily();
  const [now] = useState(() => new Date());
  const { start, end } = dayBounds(now);
  const { data: list } = useDailyList(start, end);
  const finishedDaily = list?.dailyList.find(
    ({ date, generateStatus }) => generateStatus === Status.Completed && isSameDay(date, now),
  );

  /** Updates the cache, so that the home tab changes without waiting for a response. */
  const markEnabled = async () => {
    markDailyEnabled(cache);
    await cache.invalidateQueries({ queryKey: queryKeys.daily.all });
  };

  const open = (id: string, date: Date) =>
    router.replace({
      pathname: '/daily-detail',
      params: { daily_id: id, date: date.toISOString() },
    });

  /** Resolves with today's briefing, or with undefined if it must be generated first. */
  const enableBriefings = async () => {
    await reportOpStatus({ report_type: OpStatusType.DailyEnabled, value: '1' });
    const cacheUpdate = markEnabled();
    if (!finishedDaily) return undefined;
    await cacheUpdate;
    return { id: finishedDaily.id, date: finishedDaily.date };
  };

  const generate = async () => {
    const { itemData } = await calculate({ upper_time: end });
    if (itemData?.generateStatus !== Status.Completed) return undefined;
    await markEnabled();
    return { id: itemData.id, date: new Date() };
  };

  /** Toasts stay visible when their screen closes, so hide the loading toast on unmount. */
  const isLoadingShown = useRef(false);
  const hideLoading = () => {
    if (isLoadingShown.current) toast.hide();
    isLoadingShown.current = false;
  };
  useEffect(() => hideLoading, []);

  const enable = () =>
    run(async () => {
      toast.loading('开启中');
      isLoadingShown.current = true;
      capture('daily_card_enable_clicked', {
        // This event has no article count.
        content_entity: dailyEntity({ id: finishedDaily?.id, title: finishedDaily?.title }),
        daily_status: finishedDaily?.generateStatus ?? Status.NotCompleted,
      });
      let isEnabled = false;
      try {
        let daily = await enableBriefings();
        isEnabled = true;
        daily ??= await generate();
        hideLoading();
        runWhenFocused(() => (daily ? open(daily.id, daily.date) : onWait()));
      } catch (error) {
        hideLoading();
        // Generating the briefing failed, but the daily briefing is enabled.
        if (isEnabled && !(error instanceof AccountChangedError)) void markEnabled();
        toastFailure(error, (isEnabled && getUserMessage(error)) || FAILURE_TEXT);
      }
    });

  return { busy, enable };
}
