/*
 * Shows a track's artwork or, for a track without any, a headphones icon on a coloured block.
 */
import { type ImageStyle, StyleSheet, View, type ViewStyle } from 'react-native';

import type { PlayerTrack } from '@/shell/player/types';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { CACHE_POLICIES } from '@/ui/image-settings';

interface TrackPictureProps {
  track: PlayerTrack;
  /** The size of the icon for tracks without an image. */
  iconSize: number;
  /**
   * Both style types, because the same value goes to an image or to a plain view.
   */
  style: ImageStyle & ViewStyle;
}

export function TrackPicture({ track, iconSize, style }: TrackPictureProps) {
  if (track.artwork) {
    return <FallbackImage uri={track.artwork} cachePolicy={CACHE_POLICIES.cover} style={style} />;
  }
  // The caller's `style` comes last, so its size and corners apply to the icon's block just as
  // they do to the image.
  return (
    <View style={[styles.none, { backgroundColor: track.gradientColors?.[1] }, style]}>
      <IconSymbol name="headphones" size={iconSize} color="rgba(255, 255, 255, 0.8)" />
    </View>
  );
}

const styles = StyleSheet.create({
  none: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#8B8B3D' },
});
