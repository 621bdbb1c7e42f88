import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useTimeText } from '@/ui/format/use-time-text';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { TopicCover } from './TopicCover';

interface TopicCardProps {
  topicId: string;
  /** A string, or text with highlighted parts. */
  title: ReactNode;
  hook?: string;
  /** Returns the last line: when the topic was updated, and how many articles it has. */
  facts: () => string;
  coverUrl?: string;
  /** Shown at the end of the last line. */
  badge?: ReactNode;
  onPress: () => void;
}

export function TopicCard(props: TopicCardProps) {
  const { topicId, title, hook, facts, coverUrl, badge, onPress } = props;
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="link"
      onPress={onPress}
      style={[styles.card, { backgroundColor: colors.bg_container }]}
    >
      <TopicCover uri={coverUrl} size={60} recyclingKey={topicId} />
      <View style={styles.texts}>
        <ThemedText style={styles.title} numberOfLines={2}>
          {title}
        </ThemedText>
        {!!hook && (
          <ThemedText tone="text_second" style={styles.hook} numberOfLines={1}>
            {hook}
          </ThemedText>
        )}
        <View style={styles.foot}>
          <ThemedText tone="text_second" style={styles.facts} numberOfLines={1}>
            {useTimeText(facts)}
          </ThemedText>
          {badge}
        </View>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 12, padding: 12, borderRadius: 16 },
  texts: { flex: 1, gap: 4 },
  title: { ...FontWeights.semibold, lineHeight: 22 },
  hook: { fontSize: 13, lineHeight: 18 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 18 },
  facts: { flex: 1, fontSize: 12, lineHeight: 18 },
});
