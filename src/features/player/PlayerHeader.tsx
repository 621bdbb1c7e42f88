/*
 * Draws the player's top row: a pill that leaves the player, the track's origin in the middle and
 * an optional element on the right. The origin's layer covers the whole row but is rendered first,
 * so the side buttons lie above it, and `box-none` lets only its children take touches. Both ways
 * out come from `useLeavePlayer`: `leave` for the pill and `leaveTo` for a channel. `HeaderPill`
 * is exported so that the right side can be filled with a matching button.
 */
import type { Href } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { EntryType } from '@/services/api/types/enums';
import { PLAYING_IMAGE_URL } from '@/settings';
import type { PlaybackState, PlayerTrack } from '@/shell/player/types';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { useLeavePlayer } from './use-leave-player';

interface PlayerHeaderProps {
  track: PlayerTrack | null;
  playbackState: PlaybackState;
  /**
   * Only null and undefined are replaced by the spacer. A caller's `false` renders nothing on this
   * side.
   */
  right?: ReactNode;
}

export function PlayerHeader({ track, playbackState, right }: PlayerHeaderProps) {
  const { leave, leaveTo } = useLeavePlayer();
  return (
    <View style={styles.header}>
      <View style={styles.centre}>
        <Origin track={track} isPlaying={playbackState === 'playing'} onOpen={leaveTo} />
      </View>
      <HeaderPill icon="arrowtriangle.down.fill" label="收起播放器" onPress={leave} />
      {right ?? <View style={styles.placeholder} />}
    </View>
  );
}

interface OriginProps {
  track: PlayerTrack | null;
  isPlaying: boolean;
  /**
   * The result is ignored, so the handler may return anything.
   */
  onOpen: (channel: Href) => unknown;
}

/**
 * The channel that the track belongs to, or a "专题" label for a multi-source article. Without
 * either, the playback state.
 */
function Origin({ track, isPlaying, onOpen }: OriginProps) {
  // Undefined when there is no track or no payload, in which case the link below isn't shown.
  const channelId = track?.ttsPayload?.channelId;
  // Checked before the channel, so a multi-source article gets the label even if it also has an
  // artist and a channel id. The payload holds the type as a string, so the enum value is
  // converted for the comparison.
  if (track?.ttsPayload?.entryType === String(EntryType.Multi)) {
    return (
      <View style={styles.chip}>
        <ThemedText style={styles.text}>专题</ThemedText>
      </View>
    );
  }
  // The link needs both a name to show and an id to open. A track with an artist but no channel id
  // falls through to the playback state.
  if (track?.artist && channelId) {
    return (
      <Touchable
        accessibilityRole="link"
        hitSlop={8}
        onPress={() => onOpen({ pathname: '/channel-detail', params: { channel_id: channelId } })}
        style={styles.chip}
      >
        {!!track.channelAvatar && (
          <FallbackImage
            uri={track.channelAvatar}
            cachePolicy={CACHE_POLICIES.avatar}
            style={styles.avatar}
          />
        )}
        <ThemedText numberOfLines={1} style={styles.text}>
          {track.artist}
        </ThemedText>
      </Touchable>
    );
  }
  if (isPlaying) return <FallbackImage uri={PLAYING_IMAGE_URL} style={styles.playing} />;
  return <ThemedText style={styles.text}>已暂停</ThemedText>;
}

interface HeaderPillProps {
  icon: IconSymbolName;
  /**
   * Read out by screen readers, since the pill itself shows only an icon.
   */
  label: string;
  onPress: () => void;
}

/**
 * The `hitSlop` of 8 enlarges the touch area on each side, from 48 by 30 points to 64 by 46.
 */
export function HeaderPill({ icon, label, onPress }: HeaderPillProps) {
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={8}
      onPress={onPress}
      style={styles.pill}
    >
      <IconSymbol name={icon} size={22} color="white" />
    </Touchable>
  );
}

/**
 * The centre's side padding of 80 keeps a long channel name clear of the pill, which ends 16 + 48
 * = 64 points from the edge. The chip's `maxWidth` and the text's `flexShrink` make such a name
 * truncate instead of overflowing.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 48,
    paddingHorizontal: 16,
  },
  // As wide as the header, so that the content stays centred with any buttons at the sides.
  centre: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 80,
    pointerEvents: 'box-none',
  },
  placeholder: { minWidth: 60 },
  pill: {
    width: 48,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    maxWidth: '100%',
    minHeight: 30,
    paddingHorizontal: 10,
    borderRadius: 15,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  avatar: { width: 18, height: 18, borderRadius: 9 },
  text: { flexShrink: 1, color: 'white', fontSize: 13, lineHeight: 20 },
  playing: { width: 24, height: 24 },
});
