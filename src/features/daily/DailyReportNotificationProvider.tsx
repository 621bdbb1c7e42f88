import { useRouter, useSegments } from 'expo-router';
import { createContext, type ReactNode, use, useEffect, useEffectEvent, useState } from 'react';

import { dailyEntity } from '@/components/daily/daily-entity';
import { DailyReportNotificationModal } from '@/components/daily/DailyReportNotificationModal';
import { dayBounds } from '@/components/daily/days';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { asText, storedValue } from '@/platform/storage/stored-value';
import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';
import { useHasLogin } from '@/services/http/login-state';
import { type DailyItemData, useDailyList, useDailyPolling } from '@/services/query/daily';
import { useAnalytics } from '@/shell/analytics/analytics';
import { onAccountLeft } from '@/shell/auth/last-account';
import { useAccountKey } from '@/shell/auth/use-account-key';
import {
  clearDailyReportPending,
  isDailyReportPending,
} from '@/shell/onboarding/daily-report-pending';
import { onOnboardingCompleted } from '@/shell/onboarding/onboarding-status';
import { useModalQueue, useModalSlot } from '@/shell/popups/ModalQueueProvider';
import { Deferred } from '@/ui/Deferred';
import { toDateKey } from '@/ui/format/time';
import { closeOverlays } from '@/ui/overlays';

import { whenNothingIsOpen } from './when-nothing-is-open';

const SHOWN_KEY = 'tidewick_daily_report_notification_shown';
/** Id of the popup in the modal queue. */
export const DAILY_REPORT_SLOT = 'daily_report';
const POLL_INTERVAL = 5000;
const POLLING_LIMIT = 480_000;

/** The date on which the popup was shown. */
export const notificationDate = storedValue(
  'tidewick_daily_report_notification_date',
  asText,
  null,
);

const NotificationContext = createContext({ hasShown: true });

/** Tells a new user once that their first daily briefing is ready. */
export function DailyReportNotificationProvider({ children }: { children: ReactNode }) {
  /**
   * Undefined until read from storage. If reading fails it stays undefined, so that the popup can't
   * appear twice.
   */
  const [hasShown, setHasShown] = useState<boolean>();
  const account = useAccountKey();

  useEffect(() => {
    const storedFlag = keyValueStore.getItem(SHOWN_KEY);
    storedFlag.then((stored) => setHasShown(stored === 'true')).catch(() => {});
    return onAccountLeft(() => void clearDailyReportPending());
  }, []);

  const saveShown = () => {
    keyValueStore.setItem(SHOWN_KEY, 'true').catch(() => {});
    void notificationDate.set(toDateKey(new Date()));
    setHasShown(true);
  };

  return (
    <NotificationContext value={{ hasShown: hasShown ?? true }}>
      {children}
      <Deferred>
        <Notification key={account} isDue={hasShown === false} onShow={saveShown} />
      </Deferred>
    </NotificationContext>
  );
}

export const useDailyReportNotification = () => use(NotificationContext);

function Notification({ isDue, onShow }: { isDue: boolean; onShow: () => void }) {
  const router = useRouter();
  const isOnboarding = useSegments()[0] === '(onboarding)';
  const { capture } = useAnalytics();
  const { requestShow, release } = useModalQueue();
  const isVisible = useModalSlot(DAILY_REPORT_SLOT);
  const isExpected = useIsExpected(isDue);
  const hasLogin = useHasLogin();
  const [found, setFound] = useState<{ daily: DailyItemData; hasLogin: boolean }>();
  // If a guest logs in before the popup has been shown, look for the account's briefing instead.
  const foundDaily = isDue && found?.hasLogin !== hasLogin ? undefined : found?.daily;

  const { start, end } = dayBounds(foundDaily?.date ?? new Date());
  const { data: list } = useDailyList(start, end, { enabled: foundDaily !== undefined });
  const isDailyEnabled = list?.hasTriggerDaily ?? true;
  const eventProperties = { content_entity: dailyEntity(foundDaily), daily_opened: isDailyEnabled };

  const show = useEffectEvent(() => {
    requestShow(DAILY_REPORT_SLOT);
    capture('daily_popup_viewed', eventProperties);
    void clearDailyReportPending();
    onShow();
  });
  const canShow = isDue && foundDaily !== undefined && !isOnboarding;
  useEffect(() => (canShow ? whenNothingIsOpen(() => show()) : undefined), [canShow]);
  useEffect(() => () => release(DAILY_REPORT_SLOT), [release]);

  const close = (popup_action: string) => {
    release(DAILY_REPORT_SLOT);
    capture('daily_popup_clicked', { ...eventProperties, popup_action });
  };

  const openBriefing = () => {
    close('view_now');
    closeOverlays();
    if (isDailyEnabled && foundDaily?.id) {
      router.push({ pathname: '/daily-detail', params: { dailyId: foundDaily.id } });
    } else router.push('/enable-daily');
  };

  return (
    <>
      {isDue && isExpected && !foundDaily && (
        <Polling onFind={(daily) => setFound({ daily, hasLogin })} />
      )}
      <DailyReportNotificationModal
        visible={isVisible}
        channelCount={foundDaily?.channelCount ?? 0}
        articleCount={foundDaily?.articleCount ?? 0}
        onReadNow={openBriefing}
        onLater={() => close('view_later')}
      />
    </>
  );
}

/** Whether the first briefing is being generated, in this session or since an earlier one. */
function useIsExpected(isDue: boolean): boolean {
  const [isExpected, setExpected] = useState(false);
  useEffect(() => {
    if (!isDue) return;
    let isCancelled = false;
    void isDailyReportPending().then((isPending) => {
      if (isPending && !isCancelled) setExpected(true);
    });
    const stopListening = onOnboardingCompleted(() => setExpected(true));
    return () => {
      isCancelled = true;
      stopListening();
    };
  }, [isDue]);
  return isExpected;
}

/** Polls for today's briefing until midnight, but no longer than `POLLING_LIMIT`. */
function Polling({ onFind }: { onFind: (daily: DailyItemData) => void }) {
  const [startTime] = useState(() => Date.now());
  const [isOver, setOver] = useState(false);
  const { data } = useDailyPolling(isOver ? [] : [Math.floor(startTime / 1000)], {
    refetchInterval: POLL_INTERVAL,
  });

  useEffect(() => {
    const midnight = new Date(startTime).setHours(24, 0, 0, 0);
    const end = Math.min(startTime + POLLING_LIMIT, midnight);
    const timer = setTimeout(() => setOver(true), end - Date.now());
    return () => clearTimeout(timer);
  }, [startTime]);

  const reportFound = useEffectEvent(onFind);
  useEffect(() => {
    const finished = data?.find(({ generateStatus }) => generateStatus === Status.Completed);
    if (finished) reportFound(finished);
  }, [data]);
  return null;
}
