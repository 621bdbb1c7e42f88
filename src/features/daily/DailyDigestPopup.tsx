import { StyleSheet, View } from 'react-native';

import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { DialogWindow } from '@/ui/DialogWindow';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import type { DigestSummary } from './daily-digest';

interface DailyDigestPopupProps {
  visible: boolean;
  dateLabel: string;
  blocks: DigestSummary[];
  hasAudio: boolean;
  onPlayAudio: () => void;
  onClose: () => void;
  onViewFull: () => void;
  neverShowAgain: boolean;
  onToggleNeverShowAgain: () => void;
}

/** Popup with a summary of today's briefing. */
export function DailyDigestPopup({
  visible,
  dateLabel,
  blocks,
  hasAudio,
  onPlayAudio,
  onClose,
  onViewFull,
  neverShowAgain,
  onToggleNeverShowAgain,
}: DailyDigestPopupProps) {
  const colors = useColors();
  return (
    <DialogWindow visible={visible} gutter={24} coversStatusBar onSystemBack={() => {}}>
      <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
        <View style={styles.head}>
          <ThemedText style={styles.title}>
            个人
            <ThemedText tone="brand_color_5" style={styles.title}>
              专属
            </ThemedText>
            日报
          </ThemedText>
          <View style={[styles.date, { backgroundColor: colors.color_gray_1 }]}>
            <ThemedText tone="text_second" style={styles.small}>
              {dateLabel}
            </ThemedText>
          </View>
          <View style={styles.spacer} />
          {hasAudio && (
            <Touchable
              accessibilityRole="button"
              accessibilityLabel="播放日报语音"
              hitSlop={8}
              onPress={onPlayAudio}
            >
              <IconSymbol name="headphones" size={24} color={colors.brand_color_5} />
            </Touchable>
          )}
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="关闭"
            hitSlop={8}
            onPress={onClose}
          >
            <IconSymbol name="xmark" size={24} color={colors.text_second} />
          </Touchable>
        </View>
        <View style={[styles.rule, { backgroundColor: colors.text_first }]} />
        {blocks.map(({ theme, content }, index) => (
          <View key={index} style={styles.block}>
            <View style={styles.theme}>
              <View style={[styles.bar, { backgroundColor: colors.brand_color_5 }]} />
              <ThemedText style={FontWeights.semibold}>{theme}</ThemedText>
            </View>
            <ThemedText tone="text_second" numberOfLines={1} style={styles.content}>
              {content}
            </ThemedText>
          </View>
        ))}
        <Button variant="gradient" size="large" label="查看完整日报" onPress={onViewFull} />
        <Touchable
          accessibilityRole="checkbox"
          accessibilityLabel="以后不再显示"
          aria-checked={neverShowAgain}
          onPress={onToggleNeverShowAgain}
          style={styles.never}
        >
          <View
            style={[
              styles.box,
              { borderColor: colors.text_third },
              neverShowAgain && {
                backgroundColor: colors.brand_color_5,
                borderColor: colors.brand_color_5,
              },
            ]}
          >
            {neverShowAgain && <IconSymbol name="checkmark" size={12} color="#FFFFFF" />}
          </View>
          <ThemedText tone="text_second" style={styles.small}>
            以后不再显示
          </ThemedText>
        </Touchable>
      </View>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 360, gap: 14, padding: 20, paddingBottom: 8, borderRadius: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '700' },
  date: { paddingHorizontal: 8, borderRadius: 10 },
  small: { fontSize: 13, lineHeight: 20 },
  spacer: { flex: 1 },
  rule: { height: 3 },
  block: { gap: 2 },
  theme: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bar: { width: 4, height: 14, borderRadius: 2 },
  content: { fontSize: 14, lineHeight: 22 },
  never: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 12,
  },
  box: {
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 4,
  },
});
