import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { type ColorToken, FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface FoundChannelRowProps {
  channel: SubscriptionChannel;
  onPress: () => void;
  /** Width and height of the image. */
  side?: number;
  radius?: number;
  isFramed?: boolean;
  /** Shown before the image. */
  rank?: ReactNode;
  /** Replaces the plain name. */
  name?: ReactNode;
  /** If undefined, the line is left out. */
  description?: string;
  descriptionTone?: ColorToken;
  /** The last line, for example the number of subscribers. */
  facts: string;
  factsTone?: ColorToken;
  factsSize?: 10 | 12;
  style?: StyleProp<ViewStyle>;
  /** The button at the end of the row. Tapping it doesn't open the channel. */
  children: ReactNode;
}

/** A channel in search results, rankings and similar lists. Tapping the row opens it. */
export function FoundChannelRow({
  channel,
  onPress,
  side = 38,
  radius = 12,
  isFramed = false,
  rank,
  name,
  description,
  descriptionTone = 'text_second',
  facts,
  factsTone = 'text_third',
  factsSize = 10,
  style,
  children,
}: FoundChannelRowProps) {
  const colors = useColors();
  const picture = { width: side, height: side, borderRadius: radius };
  return (
    <View style={[styles.row, style]}>
      <Touchable accessibilityRole="link" onPress={onPress} style={styles.about}>
        {rank}
        <FallbackImage
          uri={channel.surface_url}
          recyclingKey={channel.channel_id}
          cachePolicy={CACHE_POLICIES.avatar}
          style={[picture, isFramed && { borderWidth: 1, borderColor: colors.color_gray_2 }]}
        />
        <View style={styles.texts}>
          {name ?? (
            <ThemedText numberOfLines={1} style={styles.name}>
              {channel.name}
            </ThemedText>
          )}
          {description !== undefined && (
            <ThemedText tone={descriptionTone} numberOfLines={1} style={styles.small}>
              {description}
            </ThemedText>
          )}
          <ThemedText
            tone={factsTone}
            numberOfLines={1}
            style={factsSize === 10 ? styles.tiny : styles.small}
          >
            {facts}
          </ThemedText>
        </View>
      </Touchable>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  about: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  name: { ...FontWeights.semibold, fontSize: 14, lineHeight: 20 },
  small: { fontSize: 12, lineHeight: 18 },
  tiny: { fontSize: 10, lineHeight: 16 },
});
