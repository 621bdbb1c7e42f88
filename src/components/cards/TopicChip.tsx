import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import type { TopicReference } from '@/services/api/types/feed';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface TopicChipProps {
  topic: TopicReference;
  /** "dark" is for use on images, "light" for use on the page's background. */
  variant?: 'light' | 'dark';
  /** Called just before the topic opens. */
  onOpen?: () => void;
}

/** Opens the topic that an article belongs to. */
export function TopicChip({ topic, variant = 'light', onOpen }: TopicChipProps) {
  const colors = useColors();
  const router = useRouter();
  const isDark = variant === 'dark';
  const color = isDark ? 'white' : colors.text_second;
  const text = [styles.text, { color }];

  const open = () => {
    if (!topic.entry_id) return;
    onOpen?.();
    router.push({
      pathname: '/topic-detail',
      params: { topic_id: topic.entry_id, topic_name: topic.title },
    });
  };

  return (
    <Touchable
      accessibilityRole="link"
      onPress={open}
      style={[
        styles.chip,
        { backgroundColor: isDark ? 'rgba(255, 255, 255, 0.2)' : colors.color_gray_2 },
      ]}
    >
      <ThemedText numberOfLines={1} style={[text, styles.shrinking]}>
        {`所属专题: ${topic.title}`}
      </ThemedText>
      <ThemedText style={text}>·</ThemedText>
      <IconSymbol name="doc.text" size={isDark ? 16 : 14} color={color} />
      <ThemedText style={text}>{topic.topic_single_doc_cnt ?? 0}</ThemedText>
      <IconSymbol name="chevron.right" size={isDark ? 12 : 10} color={color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    flexShrink: 1,
    gap: 2,
    maxWidth: '100%',
    minHeight: 22,
    paddingHorizontal: 6,
    borderRadius: 11,
  },
  text: { ...FontWeights.semibold, fontSize: 12, lineHeight: 18 },
  shrinking: { flexShrink: 1 },
});
