import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';

import { FallbackImage } from '@/ui/FallbackImage';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { getOssImageUrl } from '@/ui/oss-image';
import { useColors, useTheme } from '@/ui/theme';

interface TopicCoverProps {
  uri?: string;
  size?: number;
  recyclingKey?: string;
  /** Shown if the topic has no image. */
  fallback?: ReactNode;
}

/** Visible width of the pile behind the cover, relative to the cover's size. */
const PILE_WIDTH = 0.18;
const PIXELS_PER_POINT = 3;

/** A topic's image on a pile of sheets, which stand for the topic's articles. */
export function TopicCover({ uri, size = 46, recyclingKey, fallback }: TopicCoverProps) {
  const colors = useColors();
  const square = { width: size, height: size, borderRadius: size * 0.26 };
  return (
    <View style={{ width: size * (1 + PILE_WIDTH), height: size }}>
      <Pile size={size} />
      <View style={[styles.square, square, { backgroundColor: colors.border_primary }]}>
        {uri ? (
          <FallbackImage
            uri={getOssImageUrl(uri, size * PIXELS_PER_POINT, size * PIXELS_PER_POINT)}
            recyclingKey={recyclingKey}
            cachePolicy={CACHE_POLICIES.cover}
            style={StyleSheet.absoluteFill}
          />
        ) : (
          fallback
        )}
      </View>
    </View>
  );
}

const SHEETS = { light: ['#e3e6ec', '#cfd4de'], dark: ['#3a3d44', '#4b4f58'] } as const;

function Pile({ size }: { size: number }) {
  const [backColor, frontColor] = SHEETS[useTheme().colorScheme];
  return (
    <Svg width={size * (1 + PILE_WIDTH)} height={size} viewBox="0 0 118 100" style={styles.pile}>
      <Rect x={50} y={18} width={68} height={64} rx={14} fill={backColor} />
      <Rect x={50} y={9} width={59} height={82} rx={16} fill={frontColor} />
    </Svg>
  );
}

const styles = StyleSheet.create({
  pile: { position: 'absolute', top: 0, left: 0 },
  square: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
