import { StyleSheet } from 'react-native';

import { TranslatableText } from '@/components/translation/TranslatableText';
import { CustomBriefDepth as Depth, type CustomBriefItem } from '@/services/api/types/custom-brief';
import { useTimeText } from '@/ui/format/use-time-text';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { itemSourceText, stripHighlightTags } from './brief-item';

interface BriefItemRowProps {
  item: CustomBriefItem;
  depth: Depth;
  onPress: (item: CustomBriefItem) => void;
}

/** An item in a brief with the depth "仅标题" or "简短". */
export function BriefItemRow({ item, depth, onPress }: BriefItemRowProps) {
  const { border_secondary: borderColor } = useColors();
  const source = useTimeText(() => itemSourceText(item));
  const isTitleOnly = depth === Depth.TitleOnly;
  return (
    <Touchable
      accessibilityRole="link"
      onPress={() => onPress(item)}
      style={[styles.row, { borderColor }]}
    >
      {isTitleOnly ? (
        <TranslatableText
          originalTitle={item.title}
          originalAbstract={stripHighlightTags(item.abstract)}
          translatedTitle={item.translated_title}
          sourceLanguage={item.source_language}
          textStyle={styles.title}
        />
      ) : (
        <Paragraph item={item} />
      )}
      {!!source && (
        <ThemedText
          numberOfLines={isTitleOnly ? undefined : 1}
          tone="text_third"
          style={styles.source}
        >
          {source}
        </ThemedText>
      )}
    </Touchable>
  );
}

function Paragraph({ item }: { item: CustomBriefItem }) {
  const { brand_color_0: backgroundColor } = useColors();
  const lead = stripHighlightTags(item.lead);
  const summary = stripHighlightTags(item.summary);
  return (
    <ThemedText tone="text_second" style={styles.paragraph}>
      {!!lead && (
        <ThemedText style={[styles.paragraph, styles.lead, { backgroundColor }]}>{lead}</ThemedText>
      )}
      {lead && summary ? ' ' : ''}
      {summary}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  row: { gap: 8, marginHorizontal: 16, paddingVertical: 16, borderBottomWidth: 1 },
  title: { fontSize: 17, lineHeight: 24, fontWeight: '700' },
  paragraph: { fontSize: 17, lineHeight: 27 },
  lead: { fontWeight: '800' },
  source: { fontSize: 13, lineHeight: 20 },
});
