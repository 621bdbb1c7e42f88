import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { topicEntity } from '@/components/topics/topic-record';
import { whileFocused } from '@/platform/navigation/while-focused';
import { reportTopicExposure } from '@/services/api/topics';
import type { TopicRecord } from '@/services/api/types/topics';
import { useCurrentUserId } from '@/services/http/login-state';
import { useAnalytics } from '@/shell/analytics/analytics';

import { type Exposure, TopicExposures } from './topic-exposures';

/** Delay between a scroll or layout event and the check for visible topics, in milliseconds. */
const CHECK_DELAY = 300;

/** Reports the topics that become visible while the page is shown. */
export function useTopicExposures(topics: readonly TopicRecord[], isShown: boolean) {
  const { capture } = useAnalytics();
  const navigation = useNavigation();
  const account = useCurrentUserId();
  const [exposures] = useState(() => new TopicExposures());
  /** Also contains seen topics that a refresh has removed. */
  const topicsById = useRef(new Map<string, TopicRecord>());
  const rows = useRef(new Map<string, { top: number; height: number }>());
  /** `top` of the list within the page, scroll `offset`, and height of the visible area. */
  const viewport = useRef({ top: 0, offset: 0, height: 0 });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const report = (seen: Exposure[]) => {
    if (seen.length === 0) return;
    for (const { id, duration } of seen) {
      const topic = topicsById.current.get(id);
      if (!topic) continue;
      capture('topic_newest_item_viewed', { content_entity: topicEntity(topic), duration });
    }
    reportTopicExposure(seen.map(({ id }) => id)).catch(() => {});
  };
  const reportVisible = () => {
    timer.current = undefined;
    if (!isShown || !navigation.isFocused()) return;
    const { top, offset, height } = viewport.current;
    report(exposures.update(rows.current, offset - top, offset - top + height, Date.now()));
  };
  const scheduleCheck = () => {
    // Don't restart a running timer: during slow scrolling it would never fire.
    timer.current ??= setTimeout(reportVisible, CHECK_DELAY);
  };
  const cancelCheck = () => {
    clearTimeout(timer.current);
    timer.current = undefined;
  };

  useEffect(() => {
    for (const topic of topics) topicsById.current.set(topic.topic_id, topic);
    const ids = new Set(topics.map(({ topic_id }) => topic_id));
    for (const id of rows.current.keys()) if (!ids.has(id)) rows.current.delete(id);
  }, [topics]);

  const flush = () => report(exposures.flush(Date.now()));
  const flushPrevious = useEffectEvent(flush);
  // When the list changes, report what was seen before without waiting for a full batch.
  useEffect(() => flushPrevious(), [topics]);

  const handleShown = useEffectEvent(() => {
    // A timer started while the page was hidden would report nothing, and block a new one.
    cancelCheck();
    scheduleCheck();
  });
  const handleHidden = useEffectEvent(() => {
    cancelCheck();
    flush();
  });
  useEffect(() => {
    if (!isShown) return;
    return whileFocused(navigation, () => {
      handleShown();
      return () => handleHidden();
    });
  }, [isShown, account, navigation]);
  useEffect(() => () => exposures.forget(), [exposures, account]);

  return {
    onRowLayout: (id: string, top: number, height: number) => {
      rows.current.set(id, { top, height });
      scheduleCheck();
    },
    onListLayout: (top: number) => {
      viewport.current.top = top;
      scheduleCheck();
    },
    onScroll: (offset: number, height: number) => {
      Object.assign(viewport.current, { offset, height });
      scheduleCheck();
    },
  };
}
