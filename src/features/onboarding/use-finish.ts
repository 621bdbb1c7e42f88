import { useNavigation, useRouter } from 'expo-router';
import { useRef, useState } from 'react';

import { calTidewickDaily } from '@/services/api/daily';
import { useBatchSubscribe } from '@/services/query/subscriptions';
import { useAnalytics } from '@/shell/analytics/analytics';
import { markDailyReportPending } from '@/shell/onboarding/daily-report-pending';
import {
  completeOnboarding,
  notifyOnboardingCompleted,
} from '@/shell/onboarding/onboarding-status';
import { toast } from '@/ui/toast';

/** Ends the first run: subscribes to the chosen channels and opens the subscription tab. */
export function useFinish() {
  const { capture } = useAnalytics();
  const router = useRouter();
  const navigation = useNavigation();
  const { mutateAsync: subscribe } = useBatchSubscribe();
  const locked = useRef(false);
  const [finishing, setFinishing] = useState(false);

  const finish = async (channelIds: string[]) => {
    if (locked.current) return;
    locked.current = true;
    setFinishing(true);
    capture('onboarding_subscription_next_clicked', { channel_num: channelIds.length });
    try {
      await subscribe({ channelIds });
    } catch (error) {
      console.warn('[ChannelsScreen] Failed to subscribe:', error);
      toast.text('订阅失败，请重试');
      locked.current = false;
      setFinishing(false);
      return;
    }
    await completeOnboarding();
    calTidewickDaily({ new_user: true }).catch((error) =>
      console.warn('[ChannelsScreen] Failed to generate daily:', error),
    );
    void markDailyReportPending();
    notifyOnboardingCompleted();
    if (navigation.isFocused()) router.replace('/(tabs)/subscribe');
  };

  return { finish, finishing };
}
