import { StyleSheet, View } from 'react-native';

import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

type FeedInfoBarProps = {
  stockName?: string;
  organizations?: string[];
  pageCount?: number;
  /** "dark" is for use on images, "light" for use on the page's background. */
  variant?: 'light' | 'dark';
};

interface Fact {
  icon: IconSymbolName;
  text: string;
  /** Is not shortened when there is little space. */
  isShort?: boolean;
}

function factsOf({ stockName = '', organizations = [], pageCount = 0 }: FeedInfoBarProps) {
  const facts: Fact[] = [
    { icon: 'chart.line.uptrend', text: stockName },
    { icon: 'building.2', text: organizations.join('、') },
    { icon: 'doc.text', text: pageCount > 0 ? `${pageCount}页` : '', isShort: true },
  ];
  return facts.filter(({ text }) => text);
}

/** A pill with the article's stock, organisations and number of pages. */
export function FeedInfoBar({ variant = 'light', ...info }: FeedInfoBarProps) {
  const colors = useColors();
  const facts = factsOf(info);
  if (facts.length === 0) return null;
  const isDark = variant === 'dark';
  const color = isDark ? 'white' : colors.text_third;

  return (
    <View style={[styles.pill, isDark ? styles.dark : { borderColor: colors.color_gray_5 }]}>
      {facts.map(({ icon, text, isShort }) => (
        <View key={icon} style={[styles.fact, isShort && styles.unshrinkable]}>
          <IconSymbol name={icon} size={16} color={color} />
          <ThemedText style={[styles.text, isDark && styles.bolder, { color }]} numberOfLines={1}>
            {text}
          </ThemedText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    flexShrink: 1,
    gap: 8,
    minHeight: 22,
    paddingHorizontal: 6,
    borderRadius: 11,
    borderWidth: 1,
    overflow: 'hidden',
  },
  dark: { borderWidth: 0, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  fact: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 4 },
  unshrinkable: { flexShrink: 0 },
  text: { flexShrink: 1, fontSize: 12, lineHeight: 16 },
  bolder: { fontWeight: '500' },
});
