import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { mountedCards } from '@/components/cards/stack-motion';
import { vibrateForSelection } from '@/platform/haptics';
import { CLIPPED } from '@/platform/navigation/modal-screen';
import { DragArea } from '@/platform/scrolling/drag-area';
import type { CustomBriefItem } from '@/services/api/types/custom-brief';
import { withAlpha } from '@/ui/format/color';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { bottomOf } from './deep-stack-motion';
import { collapsedCardHeight, StackCard } from './StackCard';
import { useAnimatedTarget } from './use-animated-target';
import { type StackMotion, useFlipGesture } from './use-flip-gesture';
import { useGroupSwipeGesture } from './use-group-swipe';

const HINT_GAP = 14;
const FADE_HEIGHT = 36;

interface DeepCardStackProps {
  items: CustomBriefItem[];
  onOpen: (item: CustomBriefItem) => void;
  onSwipeGroup: (step: 1 | -1) => void;
  bottomInset?: number;
}

/** A group's items as a stack of cards. The next cards are partly visible below the top one. */
export function DeepCardStack({
  items,
  onOpen,
  onSwipeGroup,
  bottomInset = 0,
}: DeepCardStackProps) {
  const colors = useColors();
  const { height: windowHeight, fontScale } = useWindowDimensions();
  const [topCard, setTopCard] = useState({ index: 0, previous: 0 });
  const [isExpanded, setExpanded] = useState(true);
  /** Heights of the cards that are or were on top, by index. */
  const [heights, setHeights] = useState<Record<number, number>>({});
  const [stackHeight, setStackHeight] = useState(0);

  const lastIndex = items.length - 1;
  const topIndex = Math.min(topCard.index, lastIndex);
  const collapsedHeight = collapsedCardHeight(fontScale);
  const topHeight = heights[topIndex] ?? heights[topCard.previous];

  const settleAt = (target: number) => {
    if (target !== topIndex) {
      vibrateForSelection();
      setTopCard({ index: target, previous: topIndex });
    }
    setExpanded(true);
  };
  const overflow =
    stackHeight && topHeight ? Math.max(0, topHeight + FADE_HEIGHT + bottomInset - stackHeight) : 0;
  const { flip, motion } = useFlipGesture({ topIndex, lastIndex, overflow, onFlip: settleAt });
  const gesture = Gesture.Race(flip, useGroupSwipeGesture(onSwipeGroup));

  if (lastIndex < 0) return null;
  const mountedIndices = mountedCards(
    topIndex,
    topCard.previous,
    items.length,
    Math.ceil(windowHeight / collapsedHeight),
  );
  return (
    <DragArea
      style={styles.frame}
      onLayout={({ nativeEvent }) => setStackHeight(nativeEvent.layout.height)}
    >
      <GestureDetector gesture={gesture} touchAction="none">
        <View collapsable={false} style={styles.cards}>
          {(topHeight === undefined ? [topIndex] : mountedIndices).map((cardIndex) => (
            <StackCard
              key={cardIndex}
              item={items[cardIndex]!}
              index={cardIndex}
              order={cardIndex - topIndex}
              total={items.length}
              heights={{ top: topHeight, collapsed: collapsedHeight, measured: heights[cardIndex] }}
              motion={motion}
              // Cards that have left the stack stay expanded, because they return expanded.
              isExpanded={cardIndex < topIndex || isExpanded}
              onHeight={(height) => setHeights((current) => ({ ...current, [cardIndex]: height }))}
              onPress={() => {
                if (cardIndex !== topIndex) settleAt(cardIndex);
                else if (isExpanded) onOpen(items[cardIndex]!);
                else setExpanded(true);
              }}
              onStep={(step) => items[topIndex + step] && settleAt(topIndex + step)}
              onCollapse={() => setExpanded(false)}
            />
          ))}
          {topHeight !== undefined && mountedIndices.at(-1) === lastIndex && (
            <Hint
              motion={motion}
              top={bottomOf(lastIndex - topIndex, topHeight, collapsedHeight) + HINT_GAP}
            />
          )}
        </View>
      </GestureDetector>
      <View style={[styles.fade, { height: bottomInset + FADE_HEIGHT }]}>
        <LinearGradient
          colors={[withAlpha(colors.bg_container, 0) ?? 'transparent', colors.bg_container]}
          style={styles.cards}
        />
      </View>
    </DragArea>
  );
}

function Hint({ top, motion }: { top: number; motion: StackMotion }) {
  const hintPosition = useAnimatedTarget({ top });
  const animatedStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: hintPosition.get().top - motion.scrollOffset.get() }],
  }));
  return (
    <Animated.View style={[styles.hint, animatedStyle]}>
      <ThemedText tone="text_third" style={styles.hintText}>
        上下拖动翻卡 · 翻到的卡自动展开
      </ThemedText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Keeps the browser from scrolling when a card below gets keyboard focus.
  frame: { flex: 1, overflow: 'hidden', ...CLIPPED },
  cards: { flex: 1 },
  // The wrapper lets touches through; `LinearGradient` itself would block them.
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'none' },
  hint: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
  hintText: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
