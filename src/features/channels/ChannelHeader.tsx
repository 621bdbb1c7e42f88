import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isDormantEmpty } from '@/components/channel/channel-status';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { hexToRgba } from '@/ui/format/color';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { NAV_BAR_HEIGHT } from './ChannelNavBar';

interface ChannelHeaderProps {
  name: string;
  icon: string;
  channel?: SubscriptionChannel | null;
  onHeight: (height: number) => void;
  /** Rendered below the description. */
  children: ReactNode;
}

/** Name, icon and description of a channel, on a gradient in the channel's colour. */
export function ChannelHeader({ name, icon, channel, onHeight, children }: ChannelHeaderProps) {
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  const color = (channel?.surface_theme_color ?? channel?.theme_color)?.high_lightness_rgb;
  const tint = (alpha: number) => hexToRgba(color, alpha) ?? `rgba(255, 255, 255, ${alpha})`;
  const description = channel?.description?.trim();

  return (
    <View
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={{ backgroundColor: colors.bg_modal }}
    >
      <LinearGradient
        colors={[tint(0.3), tint(0)]}
        style={[styles.about, { paddingTop: top + NAV_BAR_HEIGHT }]}
      >
        <FallbackImage uri={icon} style={styles.icon} />
        <View style={styles.names}>
          <ThemedText role="heading" numberOfLines={2} style={styles.name}>
            {name}
          </ThemedText>
          {isDormantEmpty(channel) && (
            <View style={[styles.badge, { backgroundColor: colors.warning_color_1 }]}>
              <View style={[styles.dot, { backgroundColor: colors.warning_color_6 }]} />
              <ThemedText tone="warning_color_6" style={styles.badgeText}>
                待激活
              </ThemedText>
            </View>
          )}
        </View>
        {!!description && (
          <ThemedText tone="text_second" numberOfLines={3} style={styles.description}>
            {description}
          </ThemedText>
        )}
      </LinearGradient>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  about: { alignItems: 'center', gap: 8, paddingHorizontal: 24, paddingBottom: 12 },
  icon: { width: 48, height: 48, borderRadius: 12 },
  names: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  name: {
    ...FontWeights.semibold,
    flexShrink: 1,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
  },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 6,
  },
  dot: { width: 5, height: 5, borderRadius: 3 },
  badgeText: { fontSize: 11, lineHeight: 16 },
  description: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
