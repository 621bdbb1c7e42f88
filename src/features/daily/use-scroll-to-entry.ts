import { type RefObject, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

import type { DailyBlock } from '@/services/api/types/daily';

const SETTLING_DELAY = 80;
const SPACE_ABOVE = 16;

/** Scrolls to the section that contains an entry, unless the user has already scrolled. */
export function useScrollToEntry(
  scroller: RefObject<ScrollView | null>,
  blocks: DailyBlock[],
  entryId?: string,
) {
  const [positions, setPositions] = useState<Record<number, number>>({});
  const hasUserScrolled = useRef(false);
  const sectionIndex = blocks.findIndex(({ contents }) =>
    contents?.some(({ entry_list }) => entry_list?.some((entry) => entry.entry_id === entryId)),
  );
  const position = entryId ? positions[sectionIndex] : undefined;

  useEffect(() => {
    if (position === undefined) return;
    const timer = setTimeout(() => {
      if (hasUserScrolled.current) return;
      scroller.current?.scrollTo({ y: Math.max(0, position - SPACE_ABOVE), animated: true });
    }, SETTLING_DELAY);
    return () => clearTimeout(timer);
  }, [position, positions, scroller]);

  return {
    onBlockLayout: (index: number) => (event: LayoutChangeEvent) => {
      const { y } = event.nativeEvent.layout;
      setPositions((before) => (before[index] === y ? before : { ...before, [index]: y }));
    },
    onScrollBeginDrag: () => {
      hasUserScrolled.current = true;
    },
  };
}
