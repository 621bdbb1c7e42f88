import { useRouter, useSegments } from 'expo-router';
import {
  createContext,
  type ReactNode,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';

import { dailyEntity } from '@/components/daily/daily-entity';
import { dayBounds } from '@/components/daily/days';
import { usePlayDaily } from '@/components/daily/use-play-daily';
import { onReturnToForeground } from '@/platform/foreground';
import { asFlag, asText, storedValue } from '@/platform/storage/stored-value';
import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';
import { useDailyDetail, useDailyList } from '@/services/query/daily';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useAuth } from '@/shell/auth/use-auth';
import { useFeatureFlag } from '@/shell/flags/use-feature-flag';
import { isDailyReportPending } from '@/shell/onboarding/daily-report-pending';
import { useModalQueue, useModalSlot } from '@/shell/popups/ModalQueueProvider';
import { toDateKey } from '@/ui/format/time';
import { closeOverlays } from '@/ui/overlays';

import { evaluateDailyDigestGate, summarizeBlocks } from './daily-digest';
import { DailyDigestPopup } from './DailyDigestPopup';
import { notificationDate, useDailyReportNotification } from './DailyReportNotificationProvider';

/** Not available to users yet. */
const DIGEST_POPUP_ENABLED = false;

const DIGEST_SLOT = 'daily_digest';
const lastShown = storedValue('tidewick_daily_digest_popup_last_date', asText, null);
const optOut = storedValue('tidewick_daily_digest_popup_opt_out', asFlag, false);

interface StoredValues {
  lastShownDate: string | null;
  notifiedDate: string | null;
  isOptedOut: boolean;
  isPending: boolean;
}

const DigestContext = createContext({ shownToday: false });
export const useDailyDigestPopup = () => use(DigestContext);

/** Shows a summary of today's briefing in a popup, at most once a day. */
export const DailyDigestPopupProvider = ({ children }: { children: ReactNode }) =>
  DIGEST_POPUP_ENABLED ? <DailyDigest>{children}</DailyDigest> : children;

function DailyDigest({ children }: { children: ReactNode }) {
  const todayKey = useTodayKey();
  const { hasShown } = useDailyReportNotification();
  const [storedValues, setStoredValues] = useStoredValues(hasShown, todayKey);
  const { daily, isReady } = useDigestDaily(todayKey, hasShown, storedValues);
  const blocks = summarizeBlocks(daily?.blocks);
  const hasAudio = Boolean(daily?.voice_play_address);

  const router = useRouter();
  const { play: playDaily } = usePlayDaily();
  const { capture } = useAnalytics();
  const { requestShow, release } = useModalQueue();
  const isVisible = useModalSlot(DIGEST_SLOT);

  const content_entity = dailyEntity({
    id: daily?.daily_id,
    title: daily?.title || '潮芯日报',
    articleCount: daily?.sub_channel_update_cnt,
  });
  const eventProperties = { content_entity, has_audio: hasAudio, block_num: blocks.length };

  const requestedDay = useRef('');
  const shouldRequest = isReady && blocks.length > 0;
  useEffect(() => {
    if (!shouldRequest || requestedDay.current === todayKey) return;
    requestedDay.current = todayKey;
    requestShow(DIGEST_SLOT);
  }, [shouldRequest, todayKey, requestShow]);

  const shownDay = useRef('');
  const recordShown = useEffectEvent(() => {
    if (shownDay.current === todayKey) return;
    shownDay.current = todayKey;
    void lastShown.set(todayKey);
    setStoredValues((before) => before && { ...before, lastShownDate: todayKey });
    capture('daily_digest_popup_viewed', eventProperties);
  });
  useEffect(() => {
    if (isVisible) recordShown();
  }, [isVisible]);

  const close = (popup_action: string) => {
    release(DIGEST_SLOT);
    capture('daily_digest_popup_clicked', { ...eventProperties, popup_action });
  };

  const viewFull = () => {
    close('view_full');
    capture('daily_card_clicked', { content_entity, daily_status: Status.Completed });
    if (!daily?.daily_id) return;
    closeOverlays();
    router.push({ pathname: '/daily-detail', params: { daily_id: daily.daily_id } });
  };

  const play = () => {
    close('play_audio');
    if (!daily) return;
    const date = new Date(daily.upper_time * 1000);
    playDaily({ id: daily.daily_id, date, surfaceUrl: daily.surface_url });
  };

  const toggleOptOut = () => {
    if (!storedValues) return;
    const isOptedOut = !storedValues.isOptedOut;
    void optOut.set(isOptedOut);
    setStoredValues({ ...storedValues, isOptedOut });
  };

  return (
    <DigestContext value={{ shownToday: storedValues?.lastShownDate === todayKey }}>
      {children}
      <DailyDigestPopup
        visible={isVisible}
        dateLabel={todayKey.slice(5)}
        blocks={blocks}
        hasAudio={hasAudio}
        onPlayAudio={play}
        onClose={() => close('close')}
        onViewFull={viewFull}
        neverShowAgain={storedValues?.isOptedOut ?? false}
        onToggleNeverShowAgain={toggleOptOut}
      />
    </DigestContext>
  );
}

function useTodayKey(): string {
  const [key, setKey] = useState(() => toDateKey(new Date()));
  useEffect(() => onReturnToForeground(() => setKey(toDateKey(new Date()))), []);
  return key;
}

function useStoredValues(hasNotified: boolean, todayKey: string) {
  const state = useState<StoredValues>();
  const [, setStoredValues] = state;
  useEffect(() => {
    let isCancelled = false;
    const read = async () => {
      const [lastShownDate, notifiedDate, isOptedOut, isPending] = await Promise.all([
        lastShown.get(),
        notificationDate.get(),
        optOut.get(),
        isDailyReportPending(),
      ]);
      if (!isCancelled) setStoredValues({ lastShownDate, notifiedDate, isOptedOut, isPending });
    };
    void read();
    return () => {
      isCancelled = true;
    };
  }, [hasNotified, todayKey, setStoredValues]);
  return state;
}

/**
 * Today's briefing, once the popup may be shown. It stays available afterwards, when the gate
 * rejects with `already_shown_today`.
 */
function useDigestDaily(todayKey: string, hasNotified: boolean, storedValues?: StoredValues) {
  const { isLoggedIn } = useAuth();
  const inOnboarding = useSegments()[0] === '(onboarding)';
  const flag = useFeatureFlag('daily_digest_popup_v1');
  const { start, end } = dayBounds(new Date(`${todayKey}T00:00:00`));
  const { data: list } = useDailyList(start, end);
  const completedDailyId = list?.dailyList.find(
    ({ generateStatus }) => generateStatus === Status.Completed,
  )?.id;

  const gate = evaluateDailyDigestGate({
    isLoggedIn,
    inOnboarding,
    todayKey,
    lastShownDate: storedValues?.lastShownDate ?? null,
    firstInstallPopupArmed: !hasNotified && Boolean(storedValues?.isPending),
    firstInstallPopupDate: storedValues?.notifiedDate ?? null,
    hasTriggerDaily: list?.hasTriggerDaily ?? null,
    completedDailyId,
  });
  const isInExperiment =
    storedValues?.isOptedOut === false && gate.kind === 'eligible' && flag.enrolled;
  const expose = useEffectEvent(flag.expose);
  useEffect(() => {
    if (isInExperiment) expose();
  }, [isInExperiment]);

  const [readyDay, setReadyDay] = useState('');
  if (isInExperiment && flag.variant !== 'control' && readyDay !== todayKey) setReadyDay(todayKey);
  const isReady = readyDay === todayKey;
  const { data } = useDailyDetail(isReady ? completedDailyId : undefined);
  return { daily: isReady ? data?.daily : undefined, isReady };
}
