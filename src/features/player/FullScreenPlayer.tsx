/*
 * Lays out the full-screen player as a column of header, cover, text and controls on the track's
 * gradient, darkened by a shade whose opacity depends on the colours. The drag state lives here
 * because the controls set it and the subtitle list reads it to stop its own scrolling. The list
 * also reports its scroll offset to the cover motion hook, whose value drives the size of the
 * cover. A caller can replace the list with its own content, which then gets the subtitles and a
 * seek function from the store and service.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import { useState, type ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { playerService, usePlayerStore } from '@/shell/player/player';
import type { SubtitleTiming } from '@/shell/player/types';
import { ThemedText } from '@/ui/ThemedText';

import { useCoverMotion } from './cover-motion';
import { logPlayerFailure } from './log-player-failure';
import { PlayerControls } from './PlayerControls';
import { PlayerCover } from './PlayerCover';
import { PlayerHeader } from './PlayerHeader';
import { shadeFor } from './shade';
import type { EntryPress } from './SubtitleLine';
import { SubtitleList } from './SubtitleList';
import { useDisplayedPlaybackState } from './use-displayed-playback-state';

/**
 * Used while no track is loaded or the track brings no colours. `as const` keeps it a tuple of
 * fixed length instead of a plain string array.
 */
const DEFAULT_GRADIENT = ['#8B8B3D', '#9A9A44', '#8B8B3D'] as const;

interface PlayerText {
  subtitles: SubtitleTiming[];
  /**
   * Position in `subtitles`. `SubtitleList` takes a negative value to mean that no line is active,
   * so custom content has to expect one too.
   */
  activeSubtitleIndex: number;
  /** Seeks to the start of the line with this index. */
  onSubtitlePress: (index: number) => void;
}

interface FullScreenPlayerProps {
  renderHeaderRight?: () => ReactNode;
  /**
   * Passed to the default list only, so it has no effect together with `renderContent`.
   */
  onSubtitleEntryPress?: EntryPress;
  /** Replaces the player's own subtitle list. */
  renderContent?: (text: PlayerText) => ReactNode;
}

/** Shows and controls the current track. Playback continues when the screen closes. */
export function FullScreenPlayer({
  renderHeaderRight,
  onSubtitleEntryPress,
  renderContent,
}: FullScreenPlayerProps) {
  // Only the top inset is applied here. The controls read the insets themselves and hand them to
  // `AudioControls`.
  const { top } = useSafeAreaInsets();
  const track = usePlayerStore(({ currentTrack }) => currentTrack);
  const playbackState = useDisplayedPlaybackState();
  const [isSeeking, setSeeking] = useState(false);
  const { motion, onTextScroll, expandAtOnce } = useCoverMotion();
  const isLoading = playbackState === 'loading';
  const colors = track?.gradientColors ?? DEFAULT_GRADIENT;

  return (
    <LinearGradient colors={colors} style={[styles.screen, { paddingTop: top }]}>
      <StatusBar style="light" />
      <View style={[styles.shade, { opacity: shadeFor(colors) }]} />
      <View style={styles.column}>
        <PlayerHeader track={track} playbackState={playbackState} right={renderHeaderRight?.()} />
        <PlayerCover track={track} motion={motion} />
        <View style={styles.body}>
          {isLoading && (
            <View style={styles.loading}>
              <ActivityIndicator size="large" color="white" />
              <ThemedText style={styles.loadingText}>正在准备播放...</ThemedText>
            </View>
          )}
          {/* Hidden instead of unmounted, so that the text keeps its scroll position while a track
              reloads. */}
          <View style={[styles.text, isLoading && styles.hidden]}>
            {renderContent ? (
              <CustomContent render={renderContent} />
            ) : (
              <SubtitleList
                isSeeking={isSeeking}
                onScroll={onTextScroll}
                onTrackChange={expandAtOnce}
                onEntryPress={onSubtitleEntryPress}
              />
            )}
          </View>
        </View>
        <PlayerControls
          playbackState={playbackState}
          isSeeking={isSeeking}
          onSeekingChange={setSeeking}
        />
      </View>
    </LinearGradient>
  );
}

/**
 * A component of its own, so that its store subscriptions re-render the custom content and not the
 * whole screen each time the active line changes. `render` is called as a plain function, so any
 * hooks inside it would belong to this component.
 */
function CustomContent({ render }: { render: (text: PlayerText) => ReactNode }) {
  const subtitles = usePlayerStore((state) => state.subtitles);
  const activeSubtitleIndex = usePlayerStore((state) => state.activeSubtitleIndex);
  const onSubtitlePress = (index: number) => {
    // An index outside the list gives undefined and the press is ignored: with 10 lines, index 10
    // doesn't seek.
    const line = subtitles[index];
    if (line) logPlayerFailure(playerService.seekTo(line.clipStart));
  };
  return render({ subtitles, activeSubtitleIndex, onSubtitlePress });
}

/**
 * `shade` and `loading` fill their parents without taking part in the layout, so the text keeps
 * its size beneath the loading notice. `hidden` also turns off touches, because a line with zero
 * opacity could still be pressed.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
  column: { flex: 1, width: '100%', maxWidth: 560, alignSelf: 'center' },
  body: { flex: 1 },
  text: { flex: 1 },
  hidden: { opacity: 0, pointerEvents: 'none' },
  loading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
  },
  loadingText: { color: 'white', fontSize: 15, lineHeight: 22 },
});
