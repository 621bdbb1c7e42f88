import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useCreateChannelStore } from '@/components/channel/channel-draft';
import {
  getInfoSourceSearchErrorMsg,
  INFO_SOURCE_CATEGORY,
} from '@/components/channel/source-search-error';
import { tryAgain } from '@/components/loading/try-again';
import { useNextPage } from '@/components/loading/use-next-page';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { SearchBox } from '@/components/search/SearchBox';
import { FlashList } from '@/platform/scrolling/flash-list';
import type { InfoSource } from '@/services/api/types/channels';
import { ApiError, isAuthFailure } from '@/services/http/errors';
import { joinPages } from '@/services/query/paging';
import { useInfoSourceSearch } from '@/services/query/search';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { needsNoMessage } from '@/shell/toast-failure';
import { FontWeights } from '@/ui/colors';
import { HeaderAction } from '@/ui/HeaderAction';
import { IconSymbol } from '@/ui/IconSymbol';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import {
  searchRows,
  ROWS_PER_EXPANSION,
  type SourceGroup,
  sourceRow,
  type SourceRowItem,
} from './source-rows';
import { SourceNotFound } from './SourceNotFound';
import { SourceRow } from './SourceRow';
import { useBackToForm } from './use-back-to-form';

const TABS = [
  ['公众号', INFO_SOURCE_CATEGORY.WECHAT],
  ['网站', INFO_SOURCE_CATEGORY.WEBSITE],
  ['RSS', INFO_SOURCE_CATEGORY.RSS],
] as const;
const ALL_CATEGORIES = 0;

type Category = (typeof TABS)[number][1];

/** Selects the sources of a channel. */
export const AddSourceScreen = remountOnAccountChange(AddSource);

function AddSource() {
  useTrackPageName('channel_management');
  const colors = useColors();
  const backToForm = useBackToForm();
  const [text, setText] = useState('');
  const [query, setQuery] = useState('');
  const [category, setCategory] = useState<Category>(TABS[0][1]);
  /** Selected sources by id, in the order of selection. */
  const [ticked, setTicked] = useState<ReadonlyMap<string, InfoSource>>(
    () =>
      new Map(
        useCreateChannelStore
          .getState()
          .selectedSources.map((source) => [source.info_source_id, source]),
      ),
  );

  const requireLogin = useRequireLogin();
  const isLoginDue = useRef(true);
  /** Not each time: the list is fetched again when the user closes the login. */
  const openLoginOnce = () => {
    if (!isLoginDue.current) return;
    isLoginDue.current = false;
    requireLogin(() => {});
  };

  const changeText = (changed: string) => {
    setText(changed);
    if (changed.trim() === '') setQuery('');
  };
  const toggle = (source: InfoSource) =>
    setTicked((before) => {
      const after = new Map(before);
      if (!after.delete(source.info_source_id)) after.set(source.info_source_id, source);
      return after;
    });
  const confirm = () => {
    useCreateChannelStore.getState().setSources([...ticked.values()]);
    backToForm();
  };

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        title="添加信源"
        onBack={backToForm}
        rightElement={
          <HeaderAction
            label={ticked.size > 0 ? `添加(${ticked.size})` : '确认'}
            tone={ticked.size > 0 ? undefined : 'text_first'}
            onPress={confirm}
          />
        }
      />
      <SearchBox
        placeholder="搜索或者添加新的信源"
        value={text}
        onChangeText={changeText}
        onSubmit={() => setQuery(text.trim())}
        style={styles.box}
      />
      {query === '' && (
        <View role="tablist" style={styles.tabs}>
          {TABS.map(([label, value]) => {
            const isCurrent = value === category;
            return (
              <Pressable
                key={value}
                role="tab"
                aria-selected={isCurrent}
                hitSlop={4}
                onPress={() => setCategory(value)}
                style={[styles.tab, isCurrent && { backgroundColor: colors.color_gray_3 }]}
              >
                <ThemedText
                  tone={isCurrent ? 'text_first' : 'text_third'}
                  style={[styles.small, isCurrent && FontWeights.semibold]}
                >
                  {label}
                </ThemedText>
              </Pressable>
            );
          })}
        </View>
      )}
      <SourceList
        // The key remounts the list, so that it starts at the top.
        key={`${category}_${query}`}
        category={query ? ALL_CATEGORIES : category}
        query={query}
        ticked={ticked}
        onToggle={toggle}
        onRefused={openLoginOnce}
        onRetry={() => {
          isLoginDue.current = true;
        }}
      />
    </ThemedView>
  );
}

interface SourceListProps {
  category: number;
  /** If empty, all sources of the category are listed. */
  query: string;
  ticked: ReadonlyMap<string, InfoSource>;
  onToggle: (source: InfoSource) => void;
  /** Called when the server requires a login. */
  onRefused: () => void;
  /** Called before the user's own retry. */
  onRetry: () => void;
}

function SourceList({ category, query, ticked, onToggle, onRefused, onRetry }: SourceListProps) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const [extraRows, setExtraRows] = useState<Partial<Record<SourceGroup, number>>>({});
  const results = useInfoSourceSearch(category, query);
  const loadMore = useNextPage(results);
  useRefetchIfMissing(!results.data && !results.isFetching, results.refetch);
  const reportRefusal = useEffectEvent(onRefused);
  useEffect(() => {
    if (isAuthFailure(results.error)) reportRefusal();
  }, [results.error]);
  const retry = (load: () => unknown) => {
    onRetry();
    load();
  };
  const pages = results.data?.pages ?? [];
  const rows = query
    ? searchRows(pages[0]?.info_sources_group, extraRows)
    : joinPages(
        pages,
        ({ info_sources }) => info_sources,
        ({ info_source_id }) => info_source_id,
      ).map(sourceRow);

  if (!results.data) {
    if (results.isFetching) {
      return <ActivityIndicator size="large" color={colors.brand_color_6} style={styles.screen} />;
    }
    return (
      <Failure
        error={results.error}
        isSearch={query !== ''}
        onRetry={() => retry(results.refetch)}
      />
    );
  }

  const renderRow = (row: SourceRowItem) => {
    if (row.kind === 'source') {
      return (
        <SourceRow
          source={row.source}
          isTicked={ticked.has(row.key)}
          onPress={() => onToggle(row.source)}
        />
      );
    }
    if (row.kind === 'title') return <ThemedText style={styles.title}>{row.title}</ThemedText>;
    const showMore = () =>
      setExtraRows((current) => ({
        ...current,
        [row.group]: (current[row.group] ?? 0) + ROWS_PER_EXPANSION,
      }));
    return (
      <Pressable accessibilityRole="button" onPress={showMore} style={styles.more}>
        <ThemedText tone="text_third" style={styles.small}>
          展开更多
        </ThemedText>
        <IconSymbol name="chevron.down" size={18} color={colors.text_third} />
      </Pressable>
    );
  };

  return (
    <FlashList
      data={rows}
      extraData={ticked}
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      renderItem={({ item }) => renderRow(item)}
      ListEmptyComponent={<SourceNotFound />}
      ListFooterComponent={
        results.isFetchingNextPage ? (
          <ActivityIndicator size="small" color={colors.text_third} style={styles.footer} />
        ) : results.isFetchNextPageError ? (
          <Failure
            error={results.error}
            isSearch={false}
            onRetry={() => retry(results.fetchNextPage)}
          />
        ) : null
      }
      contentContainerStyle={{ paddingHorizontal: 16, paddingTop: 4, paddingBottom: bottom + 16 }}
      onEndReached={() => {
        if (!query && !results.isFetchNextPageError) loadMore();
      }}
      onEndReachedThreshold={0.3}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
    />
  );
}

interface FailureProps {
  error: Error | null;
  isSearch: boolean;
  onRetry: () => unknown;
}

function Failure({ error, isSearch, onRetry }: FailureProps) {
  const accent = useAccent();
  const text =
    isSearch && error instanceof ApiError
      ? getInfoSourceSearchErrorMsg(error.code)
      : '加载失败，请重试';
  return (
    <View style={styles.failure}>
      {!needsNoMessage(error) && (
        <ThemedText tone="error_color_5" style={[styles.small, styles.centred]}>
          {text}
        </ThemedText>
      )}
      <Pressable accessibilityRole="button" hitSlop={12} onPress={() => tryAgain(onRetry)}>
        <ThemedText tone={accent} style={styles.small}>
          重试
        </ThemedText>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  box: { marginHorizontal: 16, marginVertical: 8 },
  tabs: { flexDirection: 'row', gap: 8, paddingHorizontal: 16, paddingBottom: 8 },
  tab: { paddingHorizontal: 14, paddingVertical: 6, borderRadius: 100 },
  small: { fontSize: 14, lineHeight: 20 },
  centred: { textAlign: 'center' },
  title: { ...FontWeights.semibold, paddingVertical: 8, fontSize: 15, lineHeight: 22 },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingVertical: 10,
  },
  footer: { paddingVertical: 16 },
  failure: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32 },
});
