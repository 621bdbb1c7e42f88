import { useEffect, useEffectEvent, useRef } from 'react';

import type { CustomBriefRecord } from '@/services/api/types/custom-brief';
import { useAnalytics } from '@/shell/analytics/analytics';

/** Groups that contain items. */
export const filledGroups = (brief?: CustomBriefRecord) =>
  brief?.groups?.filter(({ items }) => items?.length) ?? [];

/** Reports each brief that is shown and, on unmount, how long and how far it was read. */
export function useBriefTracking(brief: CustomBriefRecord | undefined, source: string) {
  const { capture } = useAnalytics();
  const openedAt = useRef(0);
  const seenGroups = useRef(new Set<number>());

  const reportOpening = useEffectEvent(() => {
    if (!brief) return;
    const { brief_id, config, total_count } = brief;
    capture('custom_brief_open', { brief_id, depth: config?.depth, total_count, source });
  });
  useEffect(() => reportOpening(), [brief?.brief_id]);

  const reportDuration = useEffectEvent(() => {
    if (!brief) return;
    const groups = filledGroups(brief);
    const seenCount = groups.filter((_, groupIndex) => seenGroups.current.has(groupIndex)).length;
    capture('content_duration', {
      content_entity: {
        entity_type: 'custom_brief',
        entity_id: brief.brief_id,
        entity_title: brief.name ?? '',
      },
      consume_detail: {
        duration: Date.now() - openedAt.current,
        progress: groups.length && Math.round((seenCount / groups.length) * 100),
      },
    });
  });
  useEffect(() => {
    openedAt.current = Date.now();
    return () => reportDuration();
  }, []);

  return { markGroupSeen: (groupIndex: number) => void seenGroups.current.add(groupIndex) };
}
