import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { CardInfo, ContentEntity } from '@/components/cards/card-analytics';
import { CardFooter } from '@/components/cards/CardFooter';
import type { DislikeReason } from '@/components/cards/dislike-reasons';
import { useStackActions } from '@/components/cards/stack-actions';
import type { TextLine } from '@/platform/text/text-line-groups';
import { useTextLines } from '@/platform/text/text-lines';
import type { RecommendSentence } from '@/services/api/types/recommend';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors, useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { PaperBackground } from './backgrounds';
import { SOURCE } from './recommend-cards';
import { useNotInterestedPopover } from './use-not-interested-popover';

interface ExcerptCardProps {
  excerpt: RecommendSentence;
  cardHeight: number;
  cardInfo: CardInfo;
  contentEntity: ContentEntity;
  /** Undefined if the article is unknown. */
  onPress?: () => void;
  onFeedbackSubmit: (reasons: DislikeReason[]) => void;
}

/** A quote or a key figure from an article. */
export function ExcerptCard({
  excerpt,
  cardHeight,
  cardInfo,
  contentEntity,
  onPress,
  onFeedbackSubmit,
}: ExcerptCardProps) {
  const colors = useColors();
  const { colorScheme } = useTheme();
  const isDark = colorScheme === 'dark';
  const { type, stunt, explanation, title, channel, entry_id } = excerpt;
  const isQuote = type === 'quotes';
  const stackActions = useStackActions();
  const card = { cardInfo, contentEntity, source: SOURCE };
  const notInterested = useNotInterestedPopover({
    ...card,
    showChannelOption: !channel?.has_subscribed,
    isExcerpt: true,
    onFeedbackSubmit,
  });

  return (
    <>
      <Touchable
        accessibilityRole={onPress && 'link'}
        {...stackActions}
        pressedOpacity={0.85}
        unstable_pressDelay={100}
        onPress={onPress}
        onLongPress={notInterested.onLongPress}
        style={[styles.card, { height: cardHeight, borderColor: colors.color_gray_5 }]}
      >
        <PaperBackground scheme={colorScheme} />
        <View style={styles.body}>
          <View style={styles.top}>
            <ThemedText style={styles.label}>{isQuote ? '金句摘录' : '关键数字'}</ThemedText>
            <View style={[styles.divider, { backgroundColor: colors.text_first }]} />
            <ThemedText aria-hidden allowFontScaling={false} style={styles.mark}>
              “
            </ThemedText>
          </View>
          <View style={styles.texts}>
            <Stunt text={stunt} isQuote={isQuote} />
            {!!explanation && (
              <ThemedText numberOfLines={6} style={styles.explanation}>
                {explanation}
              </ThemedText>
            )}
            {!!title && (
              <Touchable
                accessibilityRole="link"
                disabled={!onPress}
                hitSlop={8}
                onPress={onPress}
                style={styles.source}
              >
                <ThemedText numberOfLines={2} style={styles.title}>{`"${title}"`}</ThemedText>
                <View
                  style={[styles.arrow, { backgroundColor: isDark ? '#FFFFFF42' : '#FFFFFF80' }]}
                >
                  <IconSymbol name="arrow.right" size={14} color={colors.text_first} />
                </View>
              </Touchable>
            )}
          </View>
        </View>
        {channel && (
          <CardFooter
            {...card}
            channel={channel}
            hideFavorite
            entryId={entry_id}
            entryType={excerpt.entry_type}
            channelId={channel.channel_id}
            shareTitle={title || stunt}
            shareDescription={explanation || stunt}
            shareImageUrl={excerpt.surface_url}
            showMoreButton
            isExcerpt
            onFeedbackSubmit={onFeedbackSubmit}
          />
        )}
      </Touchable>
      {notInterested.popover}
    </>
  );
}

/** The quote or figure, with a coloured bar behind each line. */
function Stunt({ text, isQuote }: { text: string; isQuote: boolean }) {
  const { brand_color_3: backgroundColor } = useColors();
  const [lines, setLines] = useState<TextLine[]>([]);
  const measured = useTextLines(setLines);
  const bar = isQuote ? { height: 10, bottomOffset: 4 } : { height: 20, bottomOffset: 12 };
  const bottomOf = (index: number) =>
    lines.slice(0, index + 1).reduce((height, line) => height + line.height, 0);
  return (
    <View>
      {lines.map(({ width }, index) => (
        <View
          key={index}
          style={[
            styles.bar,
            {
              top: bottomOf(index) - bar.bottomOffset - bar.height,
              width,
              height: bar.height,
              backgroundColor,
            },
          ]}
        />
      ))}
      <ThemedText
        {...measured}
        allowFontScaling={false}
        adjustsFontSizeToFit={!isQuote}
        numberOfLines={isQuote ? 3 : 1}
        style={isQuote ? styles.quote : styles.figure}
      >
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 2, borderRadius: 16, overflow: 'hidden' },
  body: { flex: 1, padding: 16, paddingTop: 20, paddingBottom: 6 },
  label: { ...FontWeights.semibold, fontSize: 20, lineHeight: 28, fontStyle: 'italic' },
  divider: { height: 2, marginTop: 12, opacity: 0.4 },
  mark: { ...FontWeights.semibold, marginTop: 16, height: 44, fontSize: 62, lineHeight: 74 },
  // Shrinks if the card isn't tall enough, to leave room for the text.
  top: { flexShrink: 1, overflow: 'hidden' },
  texts: { flexGrow: 1, justifyContent: 'flex-end', gap: 14 },
  quote: { ...FontWeights.semibold, fontSize: 28, lineHeight: 40 },
  figure: { ...FontWeights.semibold, fontSize: 64, lineHeight: 72 },
  bar: { position: 'absolute', left: 0, opacity: 0.7 },
  explanation: { fontSize: 17, lineHeight: 27, letterSpacing: 0.68 },
  source: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20, opacity: 0.8 },
  arrow: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
});
