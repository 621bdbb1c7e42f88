import { useEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';

import { useAnalytics } from '@/shell/analytics/analytics';
import { useStableCallback } from '@/ui/use-stable-callback';

import type { CardInfo, ContentEntity } from './card-analytics';
import { CardViewSession, type CardTiming } from './card-view-session';

export interface CardViewPayload {
  card_info: CardInfo;
  source: string;
  content_entity: ContentEntity;
}

/**
 * Logs how long each card of a stack was the current one. Call `onIndexChange` for the first card,
 * and whenever another one becomes the current card. `describe` returns undefined if there is no
 * card at an index. The returned functions stay the same between renders.
 */
export function useCardViewTracking(describe: (index: number) => CardViewPayload | undefined) {
  const { capture } = useAnalytics();
  // Updated after the effects of the stack, which reports the time of a card that was just removed.
  const describeShown = useRef(describe);
  useEffect(() => {
    describeShown.current = describe;
  });
  const report = useStableCallback((timing: CardTiming | null) => {
    const payload = timing && describeShown.current(timing.index);
    if (payload) capture('card_viewed', { ...payload, duration: timing.duration });
  });
  const [session] = useState(() => new CardViewSession());
  const [tracking] = useState(() => ({
    onIndexChange: (index: number) => report(session.switchTo(index, Date.now())),
    flushCurrent: () => report(session.flush(Date.now())),
  }));

  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') session.resume(Date.now());
      else report(session.pause(Date.now()));
    });
    return () => {
      subscription.remove();
      tracking.flushCurrent();
    };
  }, [session, report, tracking]);

  return tracking;
}
