import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';

import { ShareIcon } from '@/components/share/ShareIcon';
import { BackButton } from '@/ui/BackButton';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface DailyDetailHeaderProps {
  dateDisplay: string;
  insets: EdgeInsets;
  onBack: () => void;
  onPlayAudio?: () => void;
  onShare: () => void;
  /** The audio is loading. */
  isStarting?: boolean;
  isSharing?: boolean;
}

/** Header that stays fixed while the briefing scrolls. */
export function DailyDetailHeader({
  dateDisplay,
  insets,
  onBack,
  onPlayAudio,
  onShare,
  isStarting = false,
  isSharing = false,
}: DailyDetailHeaderProps) {
  const colors = useColors();
  return (
    <View style={[styles.header, { paddingTop: insets.top }]}>
      <View style={styles.side}>
        <BackButton onPress={onBack} />
      </View>
      <View style={[styles.badge, { backgroundColor: colors.bg_daily_container }]}>
        <ThemedText style={styles.date}>{dateDisplay}</ThemedText>
      </View>
      <View style={[styles.side, styles.right]}>
        {onPlayAudio && (
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="播放日报"
            aria-busy={isStarting}
            hitSlop={8}
            onPress={onPlayAudio}
            style={[styles.play, { backgroundColor: colors.brand_color_6 }]}
          >
            {isStarting ? (
              <ActivityIndicator size={16} color="#FFFFFF" />
            ) : (
              <IconSymbol name="play.fill" size={20} color="#FFFFFF" />
            )}
          </Touchable>
        )}
        <Touchable
          accessibilityRole="button"
          accessibilityLabel="分享"
          aria-busy={isSharing}
          hitSlop={10}
          onPress={onShare}
        >
          {isSharing ? (
            <ActivityIndicator size={24} color={colors.text_second} />
          ) : (
            <ShareIcon size={24} color={colors.text_first} />
          )}
        </Touchable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12, gap: 8 },
  /** Both sides have the same width, so that the date is centred. */
  side: { width: 84, height: 48, flexDirection: 'row', alignItems: 'center' },
  right: { justifyContent: 'flex-end', gap: 16, paddingRight: 4 },
  badge: { marginHorizontal: 'auto', paddingHorizontal: 14, borderRadius: 14 },
  date: { fontSize: 15, lineHeight: 28, fontWeight: '700' },
  play: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
  },
});
