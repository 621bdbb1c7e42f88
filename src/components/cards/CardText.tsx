import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { UfoIcon } from '@/components/UfoIcon';
import type { FeedEntry } from '@/services/api/types/feed';
import { Colors, FontWeights } from '@/ui/colors';
import { TextInlineBox } from '@/ui/TextInlineBox';
import { useAccent, useColors, useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { accentColorOf, isRead } from './feed-entry';
import { Highlighted } from './Highlighted';
import { withoutHighlights } from './highlights';

function useCardAccent(item: FeedEntry): string {
  const { colorScheme } = useTheme();
  const accent = useAccent();
  return accentColorOf(item, colorScheme) ?? Colors[colorScheme][accent];
}

const toneOf = (item: FeedEntry) => (isRead(item) ? 'text_second' : 'text_first');

/** The summary after its "精华速览" label. `isPlain` removes the highlights. */
export function CardAbstract({ item, isPlain = false }: { item: FeedEntry; isPlain?: boolean }) {
  const colors = useColors();
  const accent = useCardAccent(item);
  const { abstract = '' } = item;
  return (
    <ThemedText numberOfLines={10} allowFontScaling={false} tone={toneOf(item)} style={styles.text}>
      <TextInlineBox width={78} height={18}>
        <OverviewMark color={accent} />
      </TextInlineBox>
      {'  '}
      <TextInlineBox width={1} height={10}>
        <View style={[styles.divider, { backgroundColor: colors.color_gray_5 }]} />
      </TextInlineBox>
      {'  '}
      {isPlain ? withoutHighlights(abstract) : <Highlighted text={abstract} color={accent} />}
    </ThemedText>
  );
}

function OverviewMark({ color }: { color: string }) {
  return (
    <View style={styles.mark}>
      <Svg width={16} height={16} viewBox="0 0 16 16">
        <Circle cx={8} cy={8} r={7.5} fill={color} />
        <Path
          d="M3.5 9.5c1.5-1.6 3-1.6 4.5 0s3 1.6 4.5 0M5 6.2c1-1 2-1 3 0s2 1 3 0"
          fill="none"
          stroke="white"
          strokeWidth={1.4}
          strokeLinecap="round"
        />
      </Svg>
      <ThemedText numberOfLines={1} allowFontScaling={false} style={[styles.markText, { color }]}>
        精华速览
      </ThemedText>
    </View>
  );
}

export function CardViewpoints({ item }: { item: FeedEntry }) {
  const colors = useColors();
  const accent = useCardAccent(item);
  const dotColor = isRead(item) ? colors.text_second : accent;
  return item.viewpoint
    ?.filter((text) => text.trim())
    .map((text, index) => (
      <View key={index} style={styles.point}>
        <View style={[styles.dot, { backgroundColor: dotColor }]} />
        <ThemedText
          allowFontScaling={false}
          tone={toneOf(item)}
          style={[styles.text, styles.pointText]}
        >
          <Highlighted text={text} color={accent} />
        </ThemedText>
      </View>
    ));
}

/** Shown instead of the summary and the key points if the article has neither. */
export function CardEmpty({ text }: { text: string }) {
  const colors = useColors();
  return (
    <View style={styles.empty}>
      <UfoIcon size={48} color={colors.color_gray_3} line={colors.text_third} />
      <ThemedText tone="text_second" style={styles.emptyText}>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: 16, lineHeight: 26, letterSpacing: 1 },
  divider: { width: 1, height: 10 },
  mark: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    width: 78,
    height: 18,
    transform: [{ translateY: 4 }],
  },
  markText: { ...FontWeights.semibold, fontSize: 14, lineHeight: 18, letterSpacing: 0 },
  point: { flexDirection: 'row', gap: 8 },
  dot: { width: 5, height: 5, marginTop: 10.5, borderRadius: 2.5 },
  pointText: { flex: 1 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  emptyText: { fontSize: 14, lineHeight: 20 },
});
