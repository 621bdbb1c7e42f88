import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAnalytics } from '@/shell/analytics/analytics';
import { FontWeights } from '@/ui/colors';
import { useConfirmDialog } from '@/ui/confirm-dialog';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { INFO_LINES, INFO_TITLE } from './info-card';

/** Stays at the top of the page while the topics scroll beneath it. */
export function MyTopicsSectionHeader({ totalCount }: { totalCount: number }) {
  const colors = useColors();
  const accent = useAccent();
  const openHistory = useTopicHistory();
  const { capture } = useAnalytics();
  const { alert, ConfirmDialogHolder } = useConfirmDialog();

  const report = useEffectEvent(() => capture('topic_newest_num_viewd', { topic_num: totalCount }));
  useEffect(() => report(), []);

  return (
    <View style={[styles.header, { backgroundColor: colors.bg_modal }]}>
      <ThemedText accessibilityRole="header" style={styles.title}>
        我的最新
        <ThemedText tone={accent} style={styles.title}>
          专题
        </ThemedText>
      </ThemedText>
      <Touchable
        accessibilityRole="button"
        accessibilityLabel={`${INFO_TITLE}？`}
        hitSlop={12}
        onPress={() => alert(`${INFO_TITLE}?`, INFO_LINES.join(''))}
      >
        <IconSymbol name="info.circle" size={16} color={colors.text_third} />
      </Touchable>
      <ThemedText aria-hidden tone="text_disable" style={styles.small}>
        |
      </ThemedText>
      <ThemedText numberOfLines={1} tone="text_second" style={[styles.small, styles.wide]}>
        {`聚合${totalCount}个`}
      </ThemedText>
      <Touchable accessibilityRole="link" hitSlop={12} onPress={openHistory} style={styles.history}>
        <ThemedText tone="text_second" style={styles.small}>
          历史专题
        </ThemedText>
        <IconSymbol name="chevron.right" size={14} color={colors.text_second} />
      </Touchable>
      {ConfirmDialogHolder}
    </View>
  );
}

export function useTopicHistory() {
  const router = useRouter();
  const { capture } = useAnalytics();
  return () => {
    capture('topic_history_clicked', {});
    router.push('/topics');
  };
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 52,
    paddingHorizontal: 16,
  },
  title: { ...FontWeights.semibold, fontSize: 19, lineHeight: 27 },
  small: { fontSize: 13, lineHeight: 20 },
  wide: { flex: 1 },
  history: { flexDirection: 'row', alignItems: 'center' },
});
