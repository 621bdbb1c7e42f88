/*
 * Lists the given subtitles and scrolls to the active one when its index changes, using the
 * layouts that the scroller and the lines report to `useLineCentring`.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, View } from 'react-native';

import type { SubtitleTiming } from '@/shell/player/types';

import { type EntryPress, SubtitleLine } from './SubtitleLine';
import { useLineCentring } from './use-line-centring';

interface SubtitleScrollerProps {
  subtitles: SubtitleTiming[];
  activeIndex: number;
  /** In seconds. */
  currentTime: number;
  onEntryPress?: EntryPress;
}

/**
 * Subtitles that scroll with the audio. They take everything from props, not from the player's
 * store.
 */
export function SubtitleScroller({
  subtitles,
  activeIndex,
  currentTime,
  onEntryPress,
}: SubtitleScrollerProps) {
  const { scroller, onScrollerLayout, onLineLayout, centre } = useLineCentring();
  // Keeps the last line scrolled to, even while no line is active: going from 3 to -1 and back to
  // 3 doesn't scroll again.
  const followedIndex = useRef(-1);
  const follow = useEffectEvent((index: number) => {
    if (index < 0 || index === followedIndex.current) return;
    followedIndex.current = index;
    centre(index);
  });
  useEffect(() => follow(activeIndex), [activeIndex]);

  // Has to stay below the hooks, which must run on every render, also with an empty list.
  if (subtitles.length === 0) return null;
  // The end time is checked before the index, so a line with a `clipEnd` of 12 turns 'past' at 12
  // even if it is still the active one.
  return (
    <ScrollView ref={scroller} showsVerticalScrollIndicator={false} onLayout={onScrollerLayout}>
      {subtitles.map((line, index) => (
        <SubtitleLine
          key={index}
          line={line}
          index={index}
          state={line.clipEnd <= currentTime ? 'past' : index === activeIndex ? 'active' : 'other'}
          onLayout={onLineLayout}
          onEntryPress={onEntryPress}
        />
      ))}
      <View style={{ height: 300 }} />
    </ScrollView>
  );
}
