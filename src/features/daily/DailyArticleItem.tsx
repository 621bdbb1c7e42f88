import { StyleSheet, View } from 'react-native';

import type { DailyBlockContent, DailyEntry } from '@/services/api/types/daily';
import { EntryType } from '@/services/api/types/enums';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { ImageStack } from '@/ui/ImageStack';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { UnderlinedText } from './UnderlinedText';

const MAX_ICONS = 3;

interface DailyArticleItemProps {
  item: DailyBlockContent;
  entry: DailyEntry;
  onPress: () => void;
}

/** An article or a topic in a daily briefing, with a link to it. */
export function DailyArticleItem({ item, entry, onPress }: DailyArticleItemProps) {
  const colors = useColors();
  const lead = entry.bold_content || entry.name || '';
  const text = item.content || entry.content || '';
  return (
    <View style={styles.item}>
      <UnderlinedText
        title={lead}
        content={text.startsWith(lead) ? text.slice(lead.length) : text}
        titleStyle={styles.lead}
        contentStyle={styles.text}
        underlineColor={colors.underline_color}
      />
      <View style={styles.footer}>
        <View style={styles.source}>
          <SourceIcons images={(entry.surface_url ?? []).filter(Boolean)} />
          <ThemedText tone="text_second" numberOfLines={1} style={styles.name}>
            {entry.name}
          </ThemedText>
        </View>
        <Touchable accessibilityRole="link" hitSlop={12} onPress={onPress} style={styles.link}>
          <ThemedText tone="text_second" style={styles.small}>
            {entry.entry_type === EntryType.Topic ? '查看专题' : '查看文章'}
          </ThemedText>
          <IconSymbol name="chevron.right" size={16} color={colors.text_second} />
        </Touchable>
      </View>
    </View>
  );
}

function SourceIcons({ images }: { images: string[] }) {
  const colors = useColors();
  const [first, second] = images;
  if (second) return <ImageStack images={images} showLimit={MAX_ICONS} isFull />;
  if (first) {
    return <FallbackImage uri={first} cachePolicy={CACHE_POLICIES.avatar} style={styles.icon} />;
  }
  return (
    <View style={[styles.icon, styles.noIcon, { backgroundColor: colors.bg_daily_container }]}>
      <IconSymbol name="newspaper" size={12} color={colors.text_second} />
    </View>
  );
}

const styles = StyleSheet.create({
  item: { gap: 10 },
  lead: { ...FontWeights.semibold, fontSize: 16, lineHeight: 24 },
  text: { fontSize: 16, lineHeight: 24 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
  },
  source: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 18, height: 18, borderRadius: 9 },
  noIcon: { alignItems: 'center', justifyContent: 'center' },
  name: { flexShrink: 1, fontSize: 13, lineHeight: 20 },
  link: { flexDirection: 'row', alignItems: 'center' },
  small: { fontSize: 13, lineHeight: 20 },
});
