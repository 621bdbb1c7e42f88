import { useRef, useState } from 'react';

import { calTidewickDaily } from '@/services/api/daily';
import { useBatchSubscribe } from '@/services/query/subscriptions';
import { useAnalytics } from '@/shell/analytics/analytics';
import { markDailyReportPending } from '@/shell/onboarding/daily-report-pending';
import {
  completeOnboarding,
  notifyOnboardingCompleted,
} from '@/shell/onboarding/onboarding-status';
import { toastFailure } from '@/shell/toast-failure';

let completionCount = 0;

/**
 * If the user goes back and finishes again while the first request is running, only the first one
 * to succeed completes the onboarding.
 */
async function completeOnboardingOnce(subscribe: () => Promise<unknown>): Promise<void> {
  // Not in the hook: there the React Compiler would treat `completionCount` as a constant.
  const countBefore = completionCount;
  await subscribe();
  if (completionCount !== countBefore) return;
  completionCount += 1;
  await completeOnboarding();
  calTidewickDaily({ new_user: true }).catch((error) =>
    console.warn('[ChannelsScreen] Failed to generate daily:', error),
  );
  void markDailyReportPending();
  notifyOnboardingCompleted();
}

/** `finish` subscribes to the channels and completes the onboarding, which opens the tabs. */
export function useFinishOnboarding() {
  const { capture } = useAnalytics();
  const { mutateAsync: subscribe } = useBatchSubscribe();
  const isRunning = useRef(false);
  const [finishing, setFinishing] = useState(false);

  const finish = async (channelIds: string[]) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setFinishing(true);
    capture('onboarding_subscription_next_clicked', { channel_num: channelIds.length });
    try {
      await completeOnboardingOnce(() => subscribe({ channelIds }));
    } catch (error) {
      console.warn('[ChannelsScreen] Failed to subscribe:', error);
      toastFailure(error, '订阅失败，请重试');
      isRunning.current = false;
      setFinishing(false);
    }
  };

  return { finish, finishing };
}
