import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useOpenArticle } from '@/components/cards/open-article';
import { EmptyStateImage } from '@/components/EmptyStateImage';
import { LoadState } from '@/components/loading/LoadState';
import { NextPageState } from '@/components/loading/NextPageState';
import { useNextPage } from '@/components/loading/use-next-page';
import { SearchBox } from '@/components/search/SearchBox';
import { useRouteParams } from '@/platform/navigation/route-params';
import { FlashList } from '@/platform/scrolling/flash-list';
import type { CollectionItem } from '@/services/api/types/collections';
import type { ReadingHistoryItem } from '@/services/api/types/history';
import { useSavedArticles } from '@/services/query/favorites';
import { joinPages } from '@/services/query/paging';
import { useReadingHistoryList } from '@/services/query/reading-history';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';

import { HighlightKeywordText } from './HighlightKeywordText';
import { formatDay } from './read-time';

const DEBOUNCE_MS = 250;

const TITLES = { favorites: '文章', history: '最近阅读' };
type Tab = keyof typeof TITLES;
const TABS: Tab[] = ['favorites', 'history'];

/** Searches the user's favourites and reading history. */
export const SettingsSearchScreen = remountOnAccountChange(SettingsSearch);

function SettingsSearch() {
  const { tab: tabParam } = useRouteParams<'tab'>();
  const initialTab: Tab = tabParam === 'history' ? 'history' : 'favorites';
  const [shown, setShown] = useState({ initialTab, tab: initialTab });
  // The route's parameter has changed, so show its tab.
  if (shown.initialTab !== initialTab) setShown({ initialTab, tab: initialTab });
  const { tab } = shown;
  const { text, setText, keyword, searchNow } = useKeyword();
  const colors = useColors();

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title={TITLES[tab]} />
      <SearchBox
        value={text}
        placeholder="搜索收藏和阅读历史"
        onChangeText={setText}
        onSubmit={searchNow}
        style={styles.box}
      >
        {text !== '' && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="清除"
            hitSlop={12}
            onPress={() => setText('')}
          >
            <IconSymbol name="xmark" size={20} color={colors.text_third} />
          </Pressable>
        )}
      </SearchBox>
      <TabBar tab={tab} onChange={(next) => setShown({ initialTab, tab: next })} />
      {keyword === '' ? (
        <EmptyMessage text="请输入关键词搜索" />
      ) : tab === 'history' ? (
        <HistoryResults keyword={keyword} />
      ) : (
        <FavoriteResults keyword={keyword} />
      )}
    </ThemedView>
  );
}

function useKeyword() {
  const [text, setText] = useState('');
  const [keyword, setKeyword] = useState('');
  const searchNow = () => setKeyword(text.trim());
  useEffect(() => {
    const timer = setTimeout(() => setKeyword(text.trim()), DEBOUNCE_MS);
    return () => clearTimeout(timer);
  }, [text]);
  return { text, setText, keyword, searchNow };
}

function TabBar({ tab, onChange }: { tab: Tab; onChange: (tab: Tab) => void }) {
  const colors = useColors();
  const accent = useAccent();
  return (
    <View role="tablist" style={[styles.tabs, { borderColor: colors.border_secondary }]}>
      {TABS.map((each, index) => {
        const isActive = each === tab;
        return (
          <Pressable
            key={each}
            role="tab"
            aria-selected={isActive}
            onPress={() => onChange(each)}
            style={styles.tab}
          >
            {index > 0 && (
              <View style={[styles.divider, { backgroundColor: colors.text_disable }]} />
            )}
            <ThemedText
              tone={isActive ? accent : 'text_third'}
              style={isActive ? FontWeights.semibold : FontWeights.medium}
            >
              {TITLES[each]}
            </ThemedText>
            {isActive && <View style={[styles.mark, { backgroundColor: colors[accent] }]} />}
          </Pressable>
        );
      })}
    </View>
  );
}

function FavoriteResults({ keyword }: { keyword: string }) {
  const query = useSavedArticles({ query: keyword, pageSize: 20 });
  const describe = ({ channel_name, create_time }: CollectionItem) =>
    `${channel_name ? `${channel_name} · ` : ''}收藏于 ${formatDay(create_time)}`;
  return <Results keyword={keyword} query={query} pages={query.data?.pages} describe={describe} />;
}

function HistoryResults({ keyword }: { keyword: string }) {
  const query = useReadingHistoryList({ query: keyword });
  return (
    <Results
      keyword={keyword}
      query={query}
      pages={query.data?.pages}
      describe={({ read_time }) => `阅读于 ${formatDay(read_time)}`}
    />
  );
}

interface ResultsProps<Item> {
  keyword: string;
  query: Parameters<typeof LoadState>[0]['query'] & Parameters<typeof NextPageState>[0]['query'];
  /** Undefined until the first page has loaded. */
  pages?: { items: Item[] }[];
  describe: (item: Item) => string;
}

function Results<Item extends CollectionItem | ReadingHistoryItem>({
  keyword,
  query,
  pages,
  describe,
}: ResultsProps<Item>) {
  const { bottom } = useSafeAreaInsets();
  const openArticle = useOpenArticle('library');
  const loadMore = useNextPage(query);
  if (!pages) return <LoadState query={query} />;
  return (
    <FlashList
      // Remounts the list, so that the results of another keyword start at the top.
      key={keyword}
      data={joinPages(
        pages,
        ({ items }) => items,
        ({ id }) => id,
      )}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <ResultRow
          item={item}
          keyword={keyword}
          about={describe(item)}
          onPress={() => openArticle(item)}
        />
      )}
      extraData={keyword}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom: bottom + 16 }}
      onEndReachedThreshold={0.3}
      onEndReached={loadMore}
      ListEmptyComponent={<EmptyMessage text="暂无匹配内容" />}
      ListFooterComponent={<NextPageState query={query} />}
    />
  );
}

interface ResultRowProps {
  item: CollectionItem | ReadingHistoryItem;
  keyword: string;
  about: string;
  onPress: () => void;
}

function ResultRow({ item: { title, content }, keyword, about, onPress }: ResultRowProps) {
  const colors = useColors();
  const accent = useAccent();
  return (
    <Touchable
      accessibilityRole="button"
      onPress={onPress}
      style={[styles.row, { borderColor: colors.border_primary }]}
    >
      <ThemedText numberOfLines={2} style={styles.title}>
        {title}
      </ThemedText>
      {!!content && (
        <HighlightKeywordText
          text={content}
          keyword={keyword}
          color={colors.text_second}
          highlightColor={colors[accent]}
          numberOfLines={2}
          style={styles.content}
        />
      )}
      <ThemedText tone="text_third" numberOfLines={1} style={styles.about}>
        {about}
      </ThemedText>
    </Touchable>
  );
}

function EmptyMessage({ text }: { text: string }) {
  return (
    <View style={styles.nothing}>
      <EmptyStateImage style={styles.picture} />
      <ThemedText tone="text_third" style={styles.content}>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  box: { marginHorizontal: 16, marginVertical: 8 },
  tabs: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth },
  tab: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
  divider: { position: 'absolute', left: 0, top: 15, width: 1, height: 14 },
  mark: { position: 'absolute', bottom: 0, width: 22, height: 2, borderRadius: 1 },
  row: {
    gap: 4,
    marginHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  title: { fontWeight: '700' },
  content: { fontSize: 14, lineHeight: 20 },
  about: { fontSize: 12, lineHeight: 18 },
  nothing: { alignItems: 'center', gap: 12, marginTop: 120 },
  picture: { width: 66, height: 66 },
});
