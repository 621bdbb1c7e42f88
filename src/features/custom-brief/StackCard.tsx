import { useRef } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { TranslatableText } from '@/components/translation/TranslatableText';
import type { CustomBriefItem } from '@/services/api/types/custom-brief';
import type { ColorToken } from '@/ui/colors';
import { hiddenFromScreenReaderIf } from '@/ui/CoveredBySheets';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { descriptionOf, itemSourceText, stripHighlightTags } from './brief-item';
import { cardLayoutOf } from './deep-stack-motion';
import { useAnimatedTarget } from './use-animated-target';
import type { StackMotion } from './use-flip-gesture';

const CARD_COLORS: ColorToken[] = ['brand_color_0', 'bg_color_g3g4', 'bg_modal'];
const PADDING = 16;
/** Larger than `PADDING`, because the card above overlaps the top edge. */
const PADDING_TOP = 22;
const GAP = 8;
const BORDERS_HEIGHT = 2;
const HEAD_LINE_HEIGHT = 20;
const TITLE_LINE_HEIGHT = 24;
/** In points. A press that moves further than this was a drag. */
const MAX_PRESS_MOVEMENT = 10;

/** Height of the cards below the top card. They show only their first row and a one-line title. */
export const collapsedCardHeight = (fontScale: number) =>
  BORDERS_HEIGHT + PADDING_TOP + PADDING + GAP + (HEAD_LINE_HEIGHT + TITLE_LINE_HEIGHT) * fontScale;

interface StackCardProps {
  item: CustomBriefItem;
  index: number;
  /** Position relative to the top card: 0 is the top card, 1 the next one. */
  order: number;
  total: number;
  /** Heights of the top card, of the cards below it, and of this card when it was last on top. */
  heights: { top?: number; collapsed: number; measured?: number };
  motion: StackMotion;
  isExpanded: boolean;
  /** Called with the height of the card's whole content. Not called for cards below the top one. */
  onHeight: (height: number) => void;
  onPress: () => void;
  /** Moves to the next or previous card. For screen readers, with which dragging doesn't work. */
  onStep: (step: 1 | -1) => void;
  onCollapse: () => void;
}

export function StackCard({ heights, motion, onHeight, ...content }: StackCardProps) {
  const { index, order, total } = content;
  const colors = useColors();
  const { top = 0 } = heights;
  const layout = useAnimatedTarget(cardLayoutOf(index, order, { ...heights, top }), top > 0);

  const cardStyle = useAnimatedStyle(() => {
    const { top, height, opacity, scale, tilt, dragRatio } = layout.get();
    return {
      // The first card has automatic height until it has been measured.
      height: height || 'auto',
      opacity,
      transform: [
        { translateY: top - motion.scrollOffset.get() + dragRatio * motion.drag.get() },
        { rotate: `${tilt}deg` },
        { scale },
      ],
    };
  });

  return (
    <Animated.View
      style={[
        styles.card,
        {
          zIndex: total - index,
          borderColor: colors.border_secondary,
          backgroundColor: colors[CARD_COLORS[index % CARD_COLORS.length]!],
          pointerEvents: order < 0 ? 'none' : 'auto',
        },
        cardStyle,
      ]}
    >
      <View
        {...hiddenFromScreenReaderIf(order < 0)}
        onLayout={({ nativeEvent }) =>
          order <= 0 && onHeight(nativeEvent.layout.height + BORDERS_HEIGHT)
        }
      >
        <CardContent {...content} />
      </View>
    </Animated.View>
  );
}

type CardContentProps = Omit<StackCardProps, 'heights' | 'motion' | 'onHeight'>;

function CardContent({
  item,
  index,
  order,
  total,
  isExpanded,
  onPress,
  onStep,
  onCollapse,
}: CardContentProps) {
  const colors = useColors();
  const source = useTimeText(() => itemSourceText(item, { hidesTopic: true }));
  const pressHandlers = usePressWithoutDrag(onPress);
  const isBelowTop = order > 0;
  const isOpen = !isBelowTop && isExpanded;
  const description = descriptionOf(item);
  const points = item.points?.flatMap((point) => stripHighlightTags(point) || []) ?? [];
  return (
    <>
      <Touchable
        // Not a button: the title may contain one, and HTML allows no nested buttons.
        accessibilityRole="link"
        aria-expanded={isOpen}
        accessibilityActions={isBelowTop ? undefined : STEP_ACTIONS}
        onAccessibilityAction={({ nativeEvent }) =>
          onStep(nativeEvent.actionName === 'next' ? 1 : -1)
        }
        pressedOpacity={0.85}
        {...pressHandlers}
        style={[styles.content, isOpen && styles.aboveFoot]}
      >
        <View style={styles.row}>
          <ThemedText tone="brand_color_7" style={styles.position}>
            {`${index + 1} / ${total}`}
          </ThemedText>
          <ThemedText numberOfLines={1} tone="text_third" style={styles.source}>
            {source}
          </ThemedText>
        </View>
        <TranslatableText
          originalTitle={item.title}
          originalAbstract={description}
          translatedTitle={item.translated_title}
          sourceLanguage={item.source_language}
          numberOfLines={isBelowTop ? 1 : undefined}
          textStyle={styles.title}
        />
        {isOpen && !!description && (
          <ThemedText tone="text_second" style={styles.description}>
            {description}
          </ThemedText>
        )}
        {isOpen &&
          points.map((point, number) => (
            <View key={number} style={styles.point}>
              <ThemedText tone="text_third" style={styles.pointText}>
                ·
              </ThemedText>
              <ThemedText tone="text_second" style={[styles.pointText, styles.wide]}>
                {point}
              </ThemedText>
            </View>
          ))}
        {!isBelowTop && !isOpen && (
          <View style={styles.row}>
            <ThemedText tone="text_third" style={styles.small}>
              点开看解读
            </ThemedText>
            <View style={styles.toggle}>
              <ThemedText tone="brand_color_7" style={[styles.small, styles.strong]}>
                展开
              </ThemedText>
              <IconSymbol name="chevron.down" size={16} color={colors.brand_color_7} />
            </View>
          </View>
        )}
      </Touchable>
      {isOpen && (
        <View style={[styles.row, styles.foot]}>
          <ThemedText tone="text_third" style={styles.notice}>
            内容由 AI 生成
          </ThemedText>
          <Touchable
            accessibilityRole="button"
            hitSlop={8}
            onPress={onCollapse}
            style={styles.toggle}
          >
            <ThemedText tone="text_third" style={styles.small}>
              收起
            </ThemedText>
            <IconSymbol name="chevron.up" size={16} color={colors.text_third} />
          </Touchable>
        </View>
      )}
    </>
  );
}

/** Ignores presses that end far from where they started: they were attempts to drag. */
function usePressWithoutDrag(onPress: () => void) {
  const start = useRef({ pageX: 0, pageY: 0 });
  return {
    onPressIn: ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
      start.current = { pageX, pageY };
    },
    onPress: ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
      const distance = Math.hypot(pageX - start.current.pageX, pageY - start.current.pageY);
      // Presses by keyboard have no coordinates.
      if (!(distance > MAX_PRESS_MOVEMENT)) onPress();
    },
  };
}

const STEP_ACTIONS = [
  { name: 'next', label: '下一张' },
  { name: 'previous', label: '上一张' },
];

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    borderWidth: BORDERS_HEIGHT / 2,
    borderRadius: 16,
    overflow: 'hidden',
  },
  content: { gap: GAP, padding: PADDING, paddingTop: PADDING_TOP },
  aboveFoot: { paddingBottom: GAP },
  foot: { paddingHorizontal: PADDING, paddingBottom: PADDING },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  position: { fontSize: 13, lineHeight: HEAD_LINE_HEIGHT, fontWeight: '800' },
  source: { flexShrink: 1, maxWidth: '70%', fontSize: 13, lineHeight: HEAD_LINE_HEIGHT },
  title: { fontSize: 17, lineHeight: TITLE_LINE_HEIGHT, fontWeight: '900' },
  description: { fontSize: 17, lineHeight: 27 },
  point: { flexDirection: 'row', gap: 8 },
  pointText: { fontSize: 16, lineHeight: 25 },
  wide: { flex: 1 },
  toggle: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  small: { fontSize: 13, lineHeight: 20 },
  strong: { fontWeight: '800' },
  notice: { fontSize: 12, lineHeight: 20 },
});
