import { StyleSheet, View } from 'react-native';

import { FallbackImage } from '@/ui/FallbackImage';
import { formatTimeAgo } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface OriginCardProps {
  title: string;
  source: string;
  /** Unix time in seconds. */
  pubTime?: number;
  surfaceImg?: string;
  noticeText: string;
  canOpen?: boolean;
  label?: string;
  onPress: () => void;
}

/** Title and source of the original article, with a button that opens it. */
export function OriginCard({
  title,
  source,
  pubTime,
  surfaceImg,
  noticeText,
  canOpen = false,
  label = '阅读原文',
  onPress,
}: OriginCardProps) {
  const colors = useColors();
  const timeText = useTimeText(() => (pubTime ? formatTimeAgo(pubTime) : ''));
  const meta = ['原文', source, timeText].filter(Boolean).join(' · ');
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <ThemedText numberOfLines={1} tone="text_third" style={styles.small}>
            {meta}
          </ThemedText>
          <ThemedText numberOfLines={2} style={styles.title}>
            {title}
          </ThemedText>
        </View>
        {Boolean(surfaceImg) && <FallbackImage uri={surfaceImg} style={styles.cover} />}
      </View>
      <View style={[styles.rule, { backgroundColor: colors.color_gray_3 }]} />
      <View style={styles.notice}>
        <IconSymbol name="info.circle.fill" size={16} color={colors.text_third} />
        <ThemedText tone="text_third" style={[styles.small, styles.texts]}>
          {noticeText}
        </ThemedText>
      </View>
      {canOpen ? (
        <Touchable
          accessibilityRole="button"
          onPress={onPress}
          style={[styles.button, { backgroundColor: colors.brand_color_6 }]}
        >
          <ThemedText tone="text_white" style={styles.label}>
            {label}
          </ThemedText>
          <IconSymbol name="arrow.up.right" size={18} color={colors.text_white} />
        </Touchable>
      ) : (
        <ThemedText tone="text_third" style={[styles.small, styles.closed]}>
          原文暂不支持在此打开
        </ThemedText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, marginHorizontal: 16, padding: 16, borderRadius: 16 },
  head: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1 },
  small: { fontSize: 13, lineHeight: 18 },
  title: { marginTop: 6, fontWeight: 'bold' },
  cover: { width: 72, height: 72, borderRadius: 8 },
  rule: { height: StyleSheet.hairlineWidth },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 44,
    borderRadius: 22,
  },
  label: { fontWeight: '600' },
  closed: { textAlign: 'center', paddingVertical: 8 },
});
