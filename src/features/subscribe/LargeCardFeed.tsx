import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { ArticleLargeCard } from '@/components/cards/ArticleLargeCard';
import { CardStack, type CardStackHandle } from '@/components/cards/CardStack';
import { RefreshSpinner } from '@/components/loading/RefreshSpinner';
import { toastIfOffline } from '@/components/loading/try-again';
import type { FeedEntry } from '@/services/api/types/feed';
import { toastFailure } from '@/shell/toast-failure';
import { useColors } from '@/ui/theme';

import type { NextPage } from './FeedList';
import type { useFeedRefresh } from './use-feed-refresh';
import { useTabPressRefresh } from './use-tab-press-refresh';

interface LargeCardFeedProps {
  entries: FeedEntry[];
  /** Height available for the stack. */
  height: number;
  isActive: boolean;
  refresh: ReturnType<typeof useFeedRefresh>;
  nextPage: NextPage;
  /** Returns the index of the first card to show. */
  getStartIndex: () => number;
  onShow: (index: number) => void;
  onCardChange: (previous: number, next: number) => void;
  onPress: (entry: FeedEntry) => void;
  onLongPress: (entry: FeedEntry, touchY: number) => void;
}

/** The articles of a feed as a stack of large cards, with pull to refresh. */
export function LargeCardFeed({
  entries,
  height,
  isActive,
  refresh: { isRefreshing, offset, refresh },
  nextPage,
  getStartIndex,
  onShow,
  onCardChange,
  onPress,
  onLongPress,
}: LargeCardFeedProps) {
  const colors = useColors();
  const stack = useRef<CardStackHandle>(null);
  const [initialIndex] = useState(getStartIndex);
  const pullScrollY = useSharedValue(0);
  const offsetStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: Math.max(offset.get(), -pullScrollY.get()) }],
  }));
  useTabPressRefresh(isActive, () => stack.current?.scrollToStart(), refresh);

  const show = useEffectEvent(() => onShow(initialIndex));
  useEffect(() => show(), []);

  const loadMore = async () => {
    if (!nextPage.hasNextPage || nextPage.isFetching) return;
    // Use toasts, because a card has no space for an error. The next drag tries again.
    if (toastIfOffline()) return;
    const { error } = await nextPage.fetchNextPage();
    if (error) toastFailure(error, '加载失败，请重试');
  };

  return (
    <View style={styles.area}>
      <RefreshSpinner scrollY={pullScrollY} isRefreshing={isRefreshing} />
      <Animated.View style={[{ backgroundColor: colors.bg_default }, offsetStyle]}>
        <CardStack
          ref={stack}
          items={entries}
          keyOf={keyOf}
          height={height}
          initialIndex={initialIndex}
          onCardChange={onCardChange}
          onEndReached={loadMore}
          pullToRefresh={{ scrollY: pullScrollY, onRefresh: refresh }}
          renderCard={(item, index, cardHeight) => (
            <ArticleLargeCard
              item={item}
              cardHeight={cardHeight}
              listIndex={index}
              source="subscription"
              hideSubscribe
              onPress={onPress}
              onLongPress={onLongPress}
            />
          )}
        />
      </Animated.View>
    </View>
  );
}

const keyOf = ({ entry_id }: FeedEntry, index: number) => `${entry_id}_${index}`;

const styles = StyleSheet.create({
  area: { flex: 1, overflow: 'hidden' },
});
