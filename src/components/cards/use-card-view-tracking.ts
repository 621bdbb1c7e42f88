import { useEffect, useState } from 'react';
import { AppState } from 'react-native';

import { useAnalytics } from '@/shell/analytics/analytics';

import type { CardInfo, ContentEntity } from './card-analytics';
import { CardViewSession, type CardTiming } from './card-view-session';

export interface CardViewPayload {
  card_info: CardInfo;
  source: string;
  content_entity: ContentEntity;
}

type Report = (timing: CardTiming) => void;

class CardViewTracker {
  private readonly session = new CardViewSession();
  private report: Report = () => {};

  reportTo(report: Report): void {
    this.report = report;
  }

  onIndexChange = (index: number) => this.send(this.session.switchTo(index, Date.now()));
  flushCurrent = () => this.send(this.session.flush(Date.now()));
  onAppState = (state: string) => {
    if (state === 'active') this.session.resume(Date.now());
    else this.send(this.session.pause(Date.now()));
  };

  private send(timing: CardTiming | null): void {
    if (timing) this.report(timing);
  }
}

/**
 * Logs how long each card of a stack was the current one. Call `onIndexChange` for the first card,
 * and whenever another one becomes the current card. `describe` returns undefined if there is no
 * card at an index. The returned functions stay the same between renders.
 */
export function useCardViewTracking(describe: (index: number) => CardViewPayload | undefined) {
  const { capture } = useAnalytics();
  const [tracker] = useState(() => new CardViewTracker());

  useEffect(() => {
    tracker.reportTo(({ index, duration }) => {
      const payload = describe(index);
      if (payload) capture('card_viewed', { ...payload, duration });
    });
  });

  useEffect(() => {
    const subscription = AppState.addEventListener('change', tracker.onAppState);
    return () => {
      subscription.remove();
      tracker.flushCurrent();
    };
  }, [tracker]);

  return { onIndexChange: tracker.onIndexChange, flushCurrent: tracker.flushCurrent };
}
