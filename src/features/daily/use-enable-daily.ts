import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';

import { dailyEntity } from '@/components/daily/daily-entity';
import { dayBounds, isSameDay } from '@/components/daily/days';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { reportOpStatus } from '@/services/api/status';
import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';
import { OpStatusType } from '@/services/api/types/status';
import { getUserMessage } from '@/services/http/errors';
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

  const hideLoading = useRef(() => {});
  // Toasts stay visible when their screen closes.
  useEffect(() => () => hideLoading.current(), []);

  const enable = () =>
    run(async () => {
      hideLoading.current = toast.loading('开启中');
      capture('daily_card_enable_clicked', {
        // This event has no article count.
        content_entity: dailyEntity({ id: finishedDaily?.id, title: finishedDaily?.title }),
        daily_status: finishedDaily?.generateStatus ?? Status.NotCompleted,
      });
      let isEnabled = false;
      try {
        await reportOpStatus({ report_type: OpStatusType.DailyEnabled, value: '1' });
        isEnabled = true;
        markDailyEnabled(cache);
        const refetch = cache.invalidateQueries({ queryKey: queryKeys.daily.all });
        const daily = finishedDaily ?? (await calculate({ upper_time: end })).itemData;
        const isReady = daily?.generateStatus === Status.Completed;
        if (isReady) await refetch;
        hideLoading.current();
        runWhenFocused(() => {
          if (!isReady) return onWait();
          const date = (finishedDaily?.date ?? new Date()).toISOString();
          router.replace({ pathname: '/daily-detail', params: { daily_id: daily.id, date } });
        });
      } catch (error) {
        hideLoading.current();
        toastFailure(error, (isEnabled && getUserMessage(error)) || FAILURE_TEXT);
      }
    });

  return { busy, enable };
}
