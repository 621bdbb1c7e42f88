/*
 * Stacks an article's top block from back to front: a solid colour, the cover picture if it has an
 * address, a gradient over the picture, then the title and the channel row. Picture and gradient
 * share one absolute style, so they cover the same area, while the text stays in the flow and is
 * pushed to the bottom edge.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { FallbackImage } from '@/ui/FallbackImage';
import { hexToRgba } from '@/ui/format/color';
import { ThemedText } from '@/ui/ThemedText';

import type { ArticleDataInfo } from './article-data';
import { InfoSubscribe } from './InfoSubscribe';
import type { TrackAction } from './use-article-events';

export interface ArticleHeaderProps {
  imageUrl: string;
  dataInfo: ArticleDataInfo;
  onTrackAction?: TrackAction;
  showOrganizations?: boolean;
}

/** The cover, fading into the article's colour, with the title and the channel on it. */
export function ArticleHeader({ imageUrl, dataInfo, onTrackAction }: ArticleHeaderProps) {
  const color = dataInfo.themeColor.low_lightness_rgb;
  // Also the gradient's last stop, so the picture ends in exactly the block's colour, even when
  // the grey stands in.
  const backgroundColor = hexToRgba(color) ?? '#666666';
  return (
    <View style={[styles.header, { backgroundColor }]}>
      {Boolean(imageUrl) && <FallbackImage uri={imageUrl} style={styles.cover} />}
      <LinearGradient
        colors={[hexToRgba(color, 0) ?? 'rgba(0, 0, 0, 0)', backgroundColor]}
        style={styles.cover}
      />
      <ThemedText style={styles.title}>{dataInfo.title}</ThemedText>
      <InfoSubscribe dataInfo={dataInfo} onTrackAction={onTrackAction} />
    </View>
  );
}

/**
 * The cover ends at 260 and the block is at least 320 high, so at least 60 of plain colour stay
 * below it.
 */
const styles = StyleSheet.create({
  header: { minHeight: 320, justifyContent: 'flex-end', padding: 16, paddingBottom: 32, gap: 12 },
  cover: { position: 'absolute', top: 0, left: 0, right: 0, height: 260 },
  title: { color: '#ffffff', fontSize: 24, lineHeight: 34, fontWeight: '600' },
});
