/*
 * Shows the store's subtitles and keeps the active line centred, with the geometry left to
 * `useLineCentring`, which receives the layouts of the scroller and the lines. An effect asks for
 * centring when the track, the active line, the seeking flag or the number of lines changes. Two
 * refs remember the shown track and the last centred line, so a repeated run does nothing and a
 * manual scroll lasts until the next line. Without subtitles, the track's title is shown instead.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { usePlayerStore } from '@/shell/player/player';
import { FontWeights } from '@/ui/colors';
import { ThemedText } from '@/ui/ThemedText';

import { type EntryPress, SubtitleLine } from './SubtitleLine';
import { useLineCentring } from './use-line-centring';

interface SubtitleListProps {
  /** While the user drags the progress bar, the text doesn't scroll by itself. */
  isSeeking: boolean;
  onScroll: (y: number) => void;
  /**
   * Called when another track replaces the shown one, but not on mounting.
   */
  onTrackChange: () => void;
  onEntryPress?: EntryPress;
}

/** After a change of the window's size, the lines have been laid out again within this time. */
const LAYOUT_TIME = 300;

/** The current track's text. It scrolls to keep the spoken line in the middle. */
export function SubtitleList({
  isSeeking,
  onScroll,
  onTrackChange,
  onEntryPress,
}: SubtitleListProps) {
  const { width, height } = useWindowDimensions();
  const track = usePlayerStore(({ currentTrack }) => currentTrack);
  const lines = usePlayerStore(({ subtitles }) => subtitles);
  const activeIndex = usePlayerStore(({ activeSubtitleIndex }) => activeSubtitleIndex);
  const { scroller, onScrollerLayout, onLineLayout, centre, reset } = useLineCentring();
  // 'none' gives the state without a track its own id, so loading a first track counts as a
  // change.
  const trackId = track?.id ?? 'none';
  // -1 means that no line of this track has been centred yet.
  const centredIndex = useRef(-1);
  const shownTrackId = useRef(trackId);

  const follow = useEffectEvent(() => {
    if (shownTrackId.current !== trackId) {
      shownTrackId.current = trackId;
      centredIndex.current = -1;
      reset();
      onTrackChange();
    }
    // Nothing is recorded during a drag, so the run after its end still centres the line.
    if (isSeeking || activeIndex < 0 || activeIndex === centredIndex.current) return;
    // Recorded only on success, so that the next run tries a failed line again.
    if (centre(activeIndex)) centredIndex.current = activeIndex;
  });
  useEffect(() => follow(), [trackId, activeIndex, isSeeking, lines.length]);

  const centreAgain = useEffectEvent(() => centre(centredIndex.current));
  // Each new size clears the pending timer, so a continuous resize leads to a single centring
  // after the last change.
  useEffect(() => {
    const timer = setTimeout(() => centreAgain(), LAYOUT_TIME);
    return () => clearTimeout(timer);
  }, [width, height]);

  // The keys contain the track's id, so a new track mounts new lines, which report their layout
  // afresh. The space at the end lets the last lines reach the middle: 480 points in a window 800
  // high.
  return (
    <ScrollView
      ref={scroller}
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onLayout={onScrollerLayout}
      onScroll={({ nativeEvent }) => onScroll(nativeEvent.contentOffset.y)}
      contentContainerStyle={lines.length === 0 && styles.filled}
    >
      {lines.map((line, index) => (
        <SubtitleLine
          key={`${trackId} ${index}`}
          line={line}
          index={index}
          state={index === activeIndex ? 'active' : index < activeIndex ? 'past' : 'other'}
          onLayout={onLineLayout}
          onEntryPress={onEntryPress}
        />
      ))}
      {lines.length > 0 ? (
        <View style={{ height: 0.6 * height }} />
      ) : (
        <ThemedText style={styles.title}>{track?.title || '正在播放'}</ThemedText>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  filled: { flexGrow: 1, justifyContent: 'center' },
  title: {
    ...FontWeights.semibold,
    paddingHorizontal: 28,
    color: 'white',
    fontSize: 17,
    lineHeight: 28,
    textAlign: 'center',
  },
});
