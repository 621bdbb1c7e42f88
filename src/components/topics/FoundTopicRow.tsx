import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { TopicRecord } from '@/services/api/types/topics';
import { formatElapsed } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { getArticleCountText } from './topic-record';
import { TopicCover } from './TopicCover';

interface FoundTopicRowProps {
  topic: TopicRecord;
  name: ReactNode;
  /** One line about the topic's content. */
  summary?: ReactNode;
  /** Shown at the end of the last line. */
  badge?: ReactNode;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A topic in search results or rankings. */
export function FoundTopicRow({ topic, name, summary, badge, onPress, style }: FoundTopicRowProps) {
  const { topic_id, surface_url, last_update_time, single_doc_cnt } = topic;
  const timeText = useTimeText(() => formatElapsed(last_update_time));
  return (
    <Touchable accessibilityRole="link" onPress={onPress} style={[styles.row, style]}>
      <TopicCover uri={surface_url} recyclingKey={topic_id} />
      <View style={styles.texts}>
        {name}
        {!!summary && (
          <ThemedText tone="text_second" numberOfLines={1} style={styles.line}>
            {summary}
          </ThemedText>
        )}
        <View style={styles.foot}>
          <ThemedText tone="text_third" numberOfLines={1} style={styles.facts}>
            {`${timeText} · ${getArticleCountText(single_doc_cnt)}`}
          </ThemedText>
          {badge}
        </View>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 2 },
  line: { fontSize: 13, lineHeight: 18 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 20 },
  facts: { flex: 1, fontSize: 12, lineHeight: 18 },
});
