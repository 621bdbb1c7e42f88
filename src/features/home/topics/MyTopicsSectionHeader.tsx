import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { SectionHeading } from '@/components/SectionHeading';
import { useAnalytics } from '@/shell/analytics/analytics';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import { INFO_LINES, INFO_TITLE } from './info-card';

interface MyTopicsSectionHeaderProps {
  totalCount: number;
  /** False while `totalCount` comes from data restored from the device. */
  isLoaded: boolean;
}

/** Sticky header of the topics. */
export function MyTopicsSectionHeader({ totalCount, isLoaded }: MyTopicsSectionHeaderProps) {
  const colors = useColors();
  const openHistory = useTopicHistory();
  const { capture } = useAnalytics();
  const { alert, ConfirmDialogHolder } = useConfirmDialog();

  const report = useEffectEvent(() => capture('topic_newest_num_viewd', { topic_num: totalCount }));
  useEffect(() => {
    if (isLoaded) report();
  }, [isLoaded]);

  return (
    <View style={[styles.header, { backgroundColor: colors.bg_modal }]}>
      <View style={styles.start}>
        <View style={styles.group}>
          <SectionHeading lead="我的最新" subject="专题" />
          <Touchable
            accessibilityRole="button"
            accessibilityLabel={`${INFO_TITLE}？`}
            hitSlop={12}
            onPress={() => alert(`${INFO_TITLE}?`, INFO_LINES.join(''))}
          >
            <IconSymbol name="info.circle" size={16} color={colors.text_third} />
          </Touchable>
        </View>
        <View style={styles.group}>
          <ThemedText aria-hidden tone="text_disable" style={styles.small}>
            |
          </ThemedText>
          <ThemedText tone="text_second" style={styles.small}>
            {`聚合${totalCount}个`}
          </ThemedText>
        </View>
      </View>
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

const HEADER_HEIGHT = 52;

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: HEADER_HEIGHT,
    paddingHorizontal: 16,
  },
  // If the count doesn't fit, it wraps into a second line, which is hidden.
  start: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: 8,
    height: HEADER_HEIGHT,
    overflow: 'hidden',
  },
  group: { flexDirection: 'row', alignItems: 'center', gap: 8, height: HEADER_HEIGHT },
  small: { fontSize: 13, lineHeight: 20 },
  history: { flexDirection: 'row', alignItems: 'center' },
});
