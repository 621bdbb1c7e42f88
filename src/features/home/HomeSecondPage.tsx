import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { CardStack } from '@/components/cards/CardStack';
import { StackSkeleton } from '@/components/cards/FeedSkeleton';
import { useCardViewTracking } from '@/components/cards/use-card-view-tracking';
import { LoadFailed } from '@/components/loading/LoadFailed';
import { toastIfOffline } from '@/components/loading/try-again';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import type { EdgeDrag } from '@/platform/scrolling/edge-drag';
import { EdgeScrollView } from '@/platform/scrolling/edge-scroll-view';
import { useHomeRecommend } from '@/services/query/home-recommend';
import { usePageDuration } from '@/shell/analytics/use-page-duration';
import { openLoginModal } from '@/shell/auth/login-modal';
import { useAuth } from '@/shell/auth/use-auth';
import { toastFailure } from '@/shell/toast-failure';
import { FontWeights } from '@/ui/colors';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { CardContentRenderer } from './recommend/CardContentRenderer';
import { extractFromSecondPageCard } from './recommend/playlist';
import { buildCards, buildRecommendPayload, type RecommendCard } from './recommend/recommend-cards';
import { cardAfterRelease, PEEK } from './recommend/stack-landing';
import { useRecommendPlaylist } from './recommend/use-recommend-playlist';

const HEADER_HEIGHT = 56;
/** The next cards are loaded when this many are left, including the current one. */
const LOAD_MORE_AT = 3;

interface HomeSecondPageProps {
  pageHeight: number;
  /** Whether the pager has settled on this page. */
  isActive: boolean;
  /** Handles drags on the page's header. */
  drag: EdgeDrag;
  /** `contentKey` of the cards that the user has hidden. */
  hiddenKeys: ReadonlySet<string>;
  onHide: (contentKey: string) => void;
  onScrollToFirst: () => void;
}

/** Second page of the home tab: recommendations as a stack of cards. */
export function HomeSecondPage({
  pageHeight,
  isActive,
  drag,
  hiddenKeys,
  onHide,
  onScrollToFirst,
}: HomeSecondPageProps) {
  const router = useRouter();
  const { isLoggedIn } = useAuth();
  const query = useHomeRecommend(undefined, true, isActive);
  const { data, isFetching, hasNextPage, fetchNextPage, refetch } = query;
  const cards = buildCards(data?.pages ?? [], hiddenKeys);
  const { startPlaylist } = useRecommendPlaylist(cards, data?.pages.at(-1)?.cursor);
  const { onIndexChange } = useCardViewTracking((index) => {
    const card = cards[index];
    return card && buildRecommendPayload(card, index);
  });
  /** Id of the article at which listening starts. */
  const playlistStart = useRef<string>(undefined);
  usePageDuration('recommendation', isActive);
  useRefetchIfMissing(!data && !isFetching, refetch);

  const setPlaylistStart = (card: RecommendCard | undefined) => {
    const article = card && extractFromSecondPageCard(card);
    if (article) playlistStart.current = article.entry_id;
  };
  const hasCards = cards.length > 0;
  const hasStarted = useRef(false);
  const showFirstCard = useEffectEvent(() => {
    if (!data || hasStarted.current) return;
    if (hasCards) {
      hasStarted.current = true;
      setPlaylistStart(cards[0]);
      onIndexChange(0);
    } else if (hasNextPage) {
      // The loaded pages have no cards, for example because the user has hidden them all.
      void fetchNextPage();
    }
  });
  useEffect(() => showFirstCard(), [data]);

  /** Blocks the second call: reaching the last card calls `loadMore` twice before a re-render. */
  const isLoadingMore = useRef(false);
  const loadMore = async () => {
    if (!hasNextPage || isFetching || isLoadingMore.current) return;
    isLoadingMore.current = true;
    const { error } = await fetchNextPage();
    isLoadingMore.current = false;
    if (error) toastFailure(error, '加载失败，请重试');
  };
  const changeCard = (_previous: number, index: number) => {
    onIndexChange(index);
    setPlaylistStart(cards[index]);
    if (cards.length - index <= LOAD_MORE_AT) void loadMore();
  };
  const reachEnd = () => {
    if (hasNextPage && !toastIfOffline()) void loadMore();
  };
  const listen = () => {
    if (!isLoggedIn) {
      openLoginModal(router);
      return;
    }
    if (toastIfOffline()) return;
    void startPlaylist(playlistStart.current);
  };

  const renderContent = () => {
    const height = pageHeight - HEADER_HEIGHT;
    if (!data && isFetching) return <StackSkeleton height={height} peek={PEEK} />;
    if (!data) return <LoadFailed text="推荐加载失败，点击重试" onRetry={refetch} />;
    if (!hasCards) {
      return (
        <View style={styles.empty}>
          <ThemedText tone="text_second">暂无推荐内容</ThemedText>
        </View>
      );
    }
    return (
      <CardStack
        items={cards}
        keyOf={({ id }) => id}
        height={height}
        peek={PEEK}
        findLandingIndex={cardAfterRelease}
        onCardChange={changeCard}
        onEndReached={reachEnd}
        onFlingBack={onScrollToFirst}
        renderCard={(card, index, cardHeight) => (
          <CardContentRenderer
            data={card}
            cardHeight={cardHeight}
            listIndex={index}
            onFeedbackSubmit={() => onHide(card.contentKey)}
          />
        )}
        footer={<Footer isLoading={query.isFetchingNextPage} hasMore={hasNextPage} />}
      />
    );
  };

  return (
    <View style={[styles.page, { height: pageHeight }]}>
      <EdgeScrollView drag={drag} scrollEnabled={false} style={styles.header}>
        <View style={styles.bar}>
          <ThemedText accessibilityRole="header" style={styles.title}>
            为你推荐
          </ThemedText>
          <RoundButton
            icon="arrow.up"
            accessibilityLabel="回到首页顶部"
            onPress={onScrollToFirst}
          />
          <View style={styles.gap} />
          <RoundButton icon="headphones" accessibilityLabel="听推荐" onPress={listen} />
          <RoundButton
            icon="magnifyingglass"
            accessibilityLabel="搜索"
            onPress={() => router.push({ pathname: '/search', params: { source: 'home' } })}
          />
        </View>
      </EdgeScrollView>
      {renderContent()}
    </View>
  );
}

interface RoundButtonProps {
  icon: IconSymbolName;
  accessibilityLabel: string;
  onPress: () => void;
}

function RoundButton({ icon, accessibilityLabel, onPress }: RoundButtonProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      hitSlop={{ top: 8, right: 4, bottom: 8, left: 4 }}
      onPress={onPress}
      style={[styles.round, { backgroundColor: colors.bg_container }]}
    >
      <IconSymbol name={icon} size={18} color={colors.text_first} />
    </Touchable>
  );
}

function Footer({ isLoading, hasMore }: { isLoading: boolean; hasMore: boolean }) {
  const colors = useColors();
  if (isLoading) {
    return (
      <View style={styles.loading}>
        <ActivityIndicator size="small" color={colors.brand_color_6} />
        <ThemedText tone="text_third" style={styles.footer}>
          正在加载...
        </ThemedText>
      </View>
    );
  }
  return (
    <ThemedText tone={hasMore ? 'text_third' : 'text_disable'} style={styles.footer}>
      {hasMore ? '上拉加载更多' : '—— 已经全部加载完毕 ——'}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%' },
  header: { flexGrow: 0, flexShrink: 0, height: HEADER_HEIGHT },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: HEADER_HEIGHT,
    paddingHorizontal: 12,
  },
  title: {
    ...FontWeights.semibold,
    position: 'absolute',
    left: 0,
    right: 0,
    fontSize: 17,
    lineHeight: 24,
    textAlign: 'center',
    pointerEvents: 'none',
  },
  gap: { flex: 1 },
  round: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
  },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  loading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  footer: { fontSize: 13, lineHeight: 20 },
});
