import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { topicEntity } from '@/components/topics/topic-record';
import { whileFocused } from '@/platform/navigation/while-focused';
import { reportTopicExposure } from '@/services/api/topics';
import type { TopicRecord } from '@/services/api/types/topics';
import { useCurrentUserId } from '@/services/http/login-state';
import { useAnalytics } from '@/shell/analytics/analytics';

import { type Exposure, TopicExposures } from './topic-exposures';

/** In milliseconds. Delay between a change and the check for visible topics. */
const LOOK_DELAY = 300;

/** Reports the topics that become visible while the page is shown. */
export function useTopicExposures(topics: readonly TopicRecord[], isShown: boolean) {
  const { capture } = useAnalytics();
  const navigation = useNavigation();
  const account = useCurrentUserId();
  const [exposures] = useState(() => new TopicExposures());
  /** Also contains seen topics that a refresh has removed. */
  const known = useRef(new Map<string, TopicRecord>());
  const rows = useRef(new Map<string, { top: number; height: number }>());
  /** `top` of the list within the page, scroll `offset`, and height of the visible area. */
  const place = useRef({ top: 0, offset: 0, room: 0 });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const report = (seen: Exposure[]) => {
    if (seen.length === 0) return;
    for (const { id, duration } of seen) {
      const topic = known.current.get(id);
      if (!topic) continue;
      capture('topic_newest_item_viewed', { content_entity: topicEntity(topic), duration });
    }
    reportTopicExposure(seen.map(({ id }) => id)).catch(() => {});
  };
  const look = () => {
    timer.current = undefined;
    if (!isShown || !navigation.isFocused()) return;
    const { top, offset, room } = place.current;
    report(exposures.look(rows.current, offset - top, offset - top + room, Date.now()));
  };
  const lookSoon = () => {
    // Don't restart a running timer: during slow scrolling it would never fire.
    timer.current ??= setTimeout(look, LOOK_DELAY);
  };
  const cancelLook = () => {
    clearTimeout(timer.current);
    timer.current = undefined;
  };

  useEffect(() => {
    for (const topic of topics) known.current.set(topic.topic_id, topic);
    const ids = new Set(topics.map(({ topic_id }) => topic_id));
    for (const id of rows.current.keys()) if (!ids.has(id)) rows.current.delete(id);
  }, [topics]);

  const flush = () => report(exposures.flush(Date.now()));
  const settle = useEffectEvent(flush);
  // When the list changes, report what was seen before without waiting for a full batch.
  useEffect(() => settle(), [topics]);

  const begin = useEffectEvent(() => {
    // A timer started while the page was hidden would report nothing, and block a new one.
    cancelLook();
    lookSoon();
  });
  const end = useEffectEvent(() => {
    cancelLook();
    flush();
  });
  useEffect(() => {
    if (!isShown) return;
    return whileFocused(navigation, () => {
      begin();
      return () => end();
    });
  }, [isShown, account, navigation]);
  useEffect(() => () => exposures.forget(), [exposures, account]);

  return {
    placeRow: (id: string, top: number, height: number) => {
      rows.current.set(id, { top, height });
      lookSoon();
    },
    placeList: (top: number) => {
      place.current.top = top;
      lookSoon();
    },
    onScroll: (offset: number, room: number) => {
      Object.assign(place.current, { offset, room });
      lookSoon();
    },
  };
}
