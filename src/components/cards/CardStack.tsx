import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
  type ReactElement,
  type ReactNode,
  type Ref,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { REFRESH_THRESHOLD } from '@/components/loading/RefreshSpinner';
import { impact } from '@/platform/haptics';
import { CLIPPED } from '@/platform/navigation/modal-screen';
import { DragArea } from '@/platform/scrolling/drag-area';
import { arrowKeyStackProps } from '@/platform/text/arrow-keys';
import { announce } from '@/ui/announce';

import { PressGuardContext, useDragGuard } from './press-guard';
import { StackActionsContext, createStackActions } from './stack-actions';
import {
  CARDS_AHEAD,
  getLandingIndex,
  spaceBelowCard,
  mountedCards,
  getCardStyle,
  type StackRelease,
  getCardStep,
} from './stack-motion';

const DRAG_START = 5;
/** Minimum speed of a fling, in points per second. */
const FLING = 500;
const SETTLE = { duration: 250, easing: Easing.out(Easing.cubic) };
const PULL_RESET = { duration: 200 };

export interface CardStackHandle {
  scrollToStart: () => void;
}

interface CardStackProps<Item> {
  ref?: Ref<CardStackHandle>;
  items: readonly Item[];
  keyOf: (item: Item, index: number) => string;
  renderCard: (item: Item, index: number, cardHeight: number) => ReactElement;
  /** Height available for the whole stack. */
  height: number;
  initialIndex?: number;
  /** Called when another card becomes the current one, before the animation to it has finished. */
  onCardChange?: (previous: number, next: number) => void;
  /**
   * Called each time the user's drag or other move ends on the last card, even if it started there.
   * Pull-to-refresh doesn't count.
   */
  onEndReached?: () => void;
  /** Enables pull-to-refresh on the first card. While it is pulled, `scrollY` is negative. */
  pullToRefresh?: { scrollY: SharedValue<number>; onRefresh: () => void };
  /** Called when the user flings the first card down. */
  onFlingBack?: () => void;
  /** Height of the next card's visible part below the current one. */
  peek?: number;
  /** Worklet that returns the index of the card on which a drag ends. */
  findLandingIndex?: (release: StackRelease) => number;
  /** Shown in the free space below the last card. */
  footer?: ReactNode;
}

/** Cards on top of each other. The user drags vertically from one to the next. */
export function CardStack<Item>({
  ref,
  items,
  keyOf,
  renderCard,
  height,
  initialIndex = 0,
  onCardChange,
  onEndReached,
  pullToRefresh,
  onFlingBack,
  peek,
  findLandingIndex = getLandingIndex,
  footer,
}: CardStackProps<Item>) {
  const step = getCardStep(height, peek);
  const cardHeight = height - spaceBelowCard(peek);
  const last = items.length - 1;
  const [currentCard, setCurrentCard] = useState({ index: initialIndex, previous: initialIndex });
  /** Index of the current card, for the gesture's worklets. */
  const current = useSharedValue(initialIndex);
  const position = useSharedValue(initialIndex * step);
  /**
   * The stack's position when the drag was recognized, plus the distance that the finger had
   * already moved since touch-down.
   */
  const startPosition = useSharedValue(0);
  const touchY = useSharedValue(0);
  const dragSpeed = useSharedValue(0);
  const fallbackScrollY = useSharedValue(0);
  const pullScrollY = pullToRefresh?.scrollY ?? fallbackScrollY;
  const { guard, blockPresses, unblockPresses } = useDragGuard();

  const changeTo = (previous: number, index: number) => {
    setCurrentCard({ index, previous });
    onCardChange?.(previous, index);
  };
  const changeWithHaptics = (previous: number, index: number) => {
    impact('light');
    changeTo(previous, index);
  };
  const reachEnd = () => onEndReached?.();
  /** Moves by one card without a drag: for screen readers, arrow keys and the mouse wheel. */
  const moveBy = (by: 1 | -1) => {
    const target = Math.min(Math.max(currentCard.index + by, 0), last);
    current.set(target);
    position.set(withTiming(target * step, SETTLE));
    if (target !== currentCard.index) {
      changeWithHaptics(currentCard.index, target);
      announce(`第 ${target + 1} 张`);
    }
    if (target === last) reachEnd();
  };
  const flingBack = () => onFlingBack?.();
  const refresh = () => pullToRefresh?.onRefresh();
  const canPull = pullToRefresh !== undefined;

  if (currentCard.index > last) setCurrentCard({ index: last, previous: last });

  const keepCardOnResize = useEffectEvent(() => position.set(current.get() * step));
  useEffect(() => keepCardOnResize(), [step]);

  /** If the list has become too short for the current index, moves to the last card. */
  const clampToLastCard = useEffectEvent(() => {
    const previous = current.get();
    if (previous <= last) return;
    current.set(last);
    position.set(last * step);
    onCardChange?.(previous, last);
  });
  useEffect(() => clampToLastCard(), [last]);

  /** `scrollToStart` was called far below, and its animation hasn't started yet. */
  const isReturning = useRef(false);
  useImperativeHandle(ref, () => ({
    scrollToStart: () => {
      const previous = current.get();
      current.set(0);
      if (previous <= CARDS_AHEAD) position.set(withTiming(0, SETTLE));
      else isReturning.current = true;
      if (previous !== 0) changeTo(previous, 0);
    },
  }));
  // From far below, the animation starts at the last of the first cards, and only in the next frame,
  // when their animated styles work. Until then, the previous card stays visible.
  const returnToStart = useEffectEvent(() => {
    isReturning.current = false;
    // The user may already have moved to another card.
    if (current.get() !== 0) return;
    position.set(CARDS_AHEAD * step);
    position.set(withTiming(0, SETTLE));
  });
  useEffect(() => {
    if (!isReturning.current) return;
    const frame = requestAnimationFrame(() => returnToStart());
    return () => cancelAnimationFrame(frame);
  }, [currentCard]);

  const gesture = Gesture.Pan()
    .activeOffsetY([-DRAG_START, DRAG_START])
    .onBegin(({ absoluteY }) => {
      touchY.set(absoluteY);
    })
    .onStart(({ absoluteY }) => {
      // `translationY` starts at 0 here, although the finger may have moved far on a busy device.
      startPosition.set(position.get() + touchY.get() - absoluteY);
      scheduleOnRN(blockPresses);
    })
    .onUpdate(({ translationY }) => {
      const to = startPosition.get() - translationY;
      if (canPull) pullScrollY.set(Math.min(to, 0));
      position.set(Math.min(Math.max(to, 0), last * step));
    })
    .onEnd(({ velocityY }, isReleased) => {
      // `velocityY` can be 0 in busy browsers, so `DragArea` measures the speed there.
      const speed = velocityY || dragSpeed.get();
      const pulled = pullScrollY.get();
      const previous = current.get();
      const release = { from: previous, position: position.get(), speed, step, last };
      const target = pulled < 0 ? 0 : findLandingIndex(release);
      if (pulled < 0) {
        if (isReleased && pulled < -REFRESH_THRESHOLD) scheduleOnRN(refresh);
        pullScrollY.set(withTiming(0, PULL_RESET));
      }
      position.set(withTiming(target * step, SETTLE));
      if (target !== previous) {
        current.set(target);
        scheduleOnRN(changeWithHaptics, previous, target);
      }
      if (pulled >= 0 && target === last) scheduleOnRN(reachEnd);
      if (isReleased && previous === 0 && target === 0 && speed > FLING) scheduleOnRN(flingBack);
    })
    .onFinalize(() => {
      scheduleOnRN(unblockPresses);
    });

  const { index: currentIndex, previous } = currentCard;
  const shownCards = mountedCards(currentIndex, previous, items.length);
  if (previous > currentIndex + CARDS_AHEAD && previous <= last) shownCards.push(previous);

  const footerStyle = useAnimatedStyle(() => ({
    opacity: last < 1 ? 1 : interpolate(position.get() / step, [last - 0.5, last], [0, 1], 'clamp'),
  }));

  return (
    <PressGuardContext value={guard}>
      <StackActionsContext value={createStackActions(moveBy)}>
        <DragArea speed={dragSpeed} onWheelTurn={moveBy} style={[styles.area, { height }]}>
          {footer !== undefined && (
            <Animated.View style={[styles.footer, { height: spaceBelowCard(peek) }, footerStyle]}>
              {footer}
            </Animated.View>
          )}
          <GestureDetector gesture={gesture}>
            <View collapsable={false} {...arrowKeyStackProps('卡片', moveBy)} style={styles.cards}>
              {shownCards.map((index) => {
                const item = items[index]!;
                return (
                  <StackedCard
                    key={keyOf(item, index)}
                    index={index}
                    position={position}
                    step={step}
                    height={cardHeight}
                    isReachable={index <= currentIndex + 1}
                    isCurrent={index === currentIndex}
                  >
                    {renderCard(item, index, cardHeight)}
                  </StackedCard>
                );
              })}
            </View>
          </GestureDetector>
        </DragArea>
      </StackActionsContext>
    </PressGuardContext>
  );
}

interface StackedCardProps {
  index: number;
  position: SharedValue<number>;
  step: number;
  height: number;
  /**
   * False for cards after the next one: they are invisible, but on top of it, and must not take its
   * touches.
   */
  isReachable: boolean;
  /** The other cards are hidden from screen readers and keyboard focus. */
  isCurrent: boolean;
  children: ReactNode;
}

function StackedCard({
  index,
  position,
  step,
  height,
  isReachable,
  isCurrent,
  children,
}: StackedCardProps) {
  const animatedStyle = useAnimatedStyle(() => {
    const { opacity, translateY, scale } = getCardStyle(index, position.get(), step);
    return { opacity, transform: [{ translateY }, { scale }] };
  });
  return (
    <Animated.View
      aria-hidden={!isCurrent}
      style={[styles.card, { height, pointerEvents: isReachable ? 'auto' : 'none' }, animatedStyle]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // `CLIPPED`: browsers would scroll the stack when an element in its clipped part gets the focus.
  area: { marginHorizontal: 12, overflow: 'hidden', ...CLIPPED },
  cards: { flex: 1 },
  footer: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  card: { position: 'absolute', top: 0, left: 0, right: 0 },
});
