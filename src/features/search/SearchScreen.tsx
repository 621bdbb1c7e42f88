import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import { LoadFailed } from '@/components/loading/LoadFailed';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { SEARCH_PLACEHOLDER, SearchHeader } from '@/components/search/SearchHeader';
import { SearchAllSkeleton, SearchTypedSkeleton } from '@/components/search/SearchSkeletons';
import { useDelayedLoading } from '@/components/search/use-delayed-loading';
import { useRouteParams } from '@/platform/navigation/route-params';
import { useSearch, useRestartSearches, useSearchInfinite } from '@/services/query/search';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';

import { AllResults } from './AllResults';
import { BeforeSearch } from './BeforeSearch';
import { SortDescending } from './icons';
import { NothingFound } from './NothingFound';
import { QUERY_TYPES, resultsOf, type SearchTab } from './results';
import { SearchTabs } from './SearchTabs';
import { SingleTypeResults } from './SingleTypeResults';
import { useRssParser } from './use-rss-parser';
import { isLinkError, useSearchErrors } from './use-search-errors';

const LOADING_ROWS = 10;

/** Searches for channels, topics and articles. If the text is a link, adds a channel for it. */
export const SearchScreen = remountOnAccountChange(Search);

function Search() {
  useTrackPageName('search');
  const { source = '' } = useRouteParams<'source'>();
  const { capture } = useAnalytics();
  const [text, setText] = useState('');
  /** The submitted text. Empty before the first search and after the field has been cleared. */
  const [keyword, setKeyword] = useState('');
  const [tab, setTab] = useState<SearchTab>(source === 'discover' ? 'channel' : 'all');
  const [isLatestFirst, setLatestFirst] = useState(false);
  const [isTipOpen, setTipOpen] = useState(false);
  const { toggle, ConfirmDialogHolder } = useSubscriptionToggle({ unsubscribedToast: 'success' });

  const reportEntry = useEffectEvent(() => capture('search_entered', { tab_name: source }));
  useEffect(() => reportEntry(), []);

  const changeTab = (next: SearchTab) => {
    setTab(next);
    if (next === 'all' || next === 'channel') setLatestFirst(false);
  };

  // Only the open tab's query is enabled. Results aren't cached, so opening a tab searches again.
  const allQuery = useSearch(tab === 'all' ? keyword : '');
  const kindQuery = useSearchInfinite(keyword, QUERY_TYPES[tab], { sortByLatest: isLatestFirst });
  const results = tab === 'all' ? [] : resultsOf(tab, kindQuery.data?.pages);
  const query = tab === 'all' ? allQuery : kindQuery;
  const isLoading = keyword !== '' && !query.data && query.isFetching;
  const isMissing = keyword !== '' && !query.data && !query.isFetching;
  useRefetchIfMissing(isMissing && !isLinkError(query.error), query.refetch);
  const restartSearches = useRestartSearches();

  const detection = useRssParser(keyword, () => changeTab('channel'));
  const { parseOutcome } = detection;
  useSearchErrors(keyword ? query.error : null, detection);
  /** The results may have been fetched before the link's channel was added. */
  const refetchIfEmpty = useEffectEvent(() => {
    if (results.length === 0) restartSearches();
  });
  useEffect(() => {
    if (parseOutcome === 'success') refetchIfEmpty();
  }, [parseOutcome]);

  const changeText = (changed: string) => {
    setText(changed);
    if (changed.trim() === '') setKeyword('');
  };
  const submit = () => {
    Keyboard.dismiss();
    const submitted = text.trim();
    if (submitted) {
      capture('search_performed', { search_text: submitted });
      detection.pollingSearchStatus(submitted);
      if (submitted === keyword) restartSearches();
    }
    setKeyword(submitted);
  };

  const renderContent = () => {
    if (!keyword) {
      return (
        <BeforeSearch tab={tab} isTipOpen={isTipOpen} onToggleTip={() => setTipOpen(!isTipOpen)} />
      );
    }
    if (isMissing) {
      return isLinkError(query.error) ? <NothingFound /> : <LoadFailed onRetry={query.refetch} />;
    }
    if (tab === 'all') {
      if (!allQuery.data) return <SearchAllSkeleton />;
      return (
        <AllResults page={allQuery.data} keyword={keyword} onToggle={toggle} onMore={changeTab} />
      );
    }
    if (!kindQuery.data) return <SearchTypedSkeleton type={tab} count={LOADING_ROWS} />;
    return (
      <SingleTypeResults
        key={`${tab} ${isLatestFirst} ${keyword}`}
        query={kindQuery}
        results={results}
        keyword={keyword}
        onToggle={toggle}
      />
    );
  };

  return (
    <ThemedView style={styles.screen}>
      <SearchHeader
        value={text}
        onChangeText={changeText}
        onSubmit={submit}
        placeholder={source === 'home' ? '搜索全部专题、文章或者频道' : SEARCH_PLACEHOLDER}
        loading={useDelayedLoading(isLoading)}
      />
      <SearchTabs active={tab} onChange={changeTab} />
      {(tab === 'topic' || tab === 'article') && results.length > 0 && (
        <LatestFirst isOn={isLatestFirst} onPress={() => setLatestFirst(!isLatestFirst)} />
      )}
      <View style={styles.content}>{renderContent()}</View>
      {ConfirmDialogHolder}
      {detection.RssParserModal}
    </ThemedView>
  );
}

function LatestFirst({ isOn, onPress }: { isOn: boolean; onPress: () => void }) {
  const colors = useColors();
  return (
    <View style={styles.filters}>
      <Touchable
        role="switch"
        aria-checked={isOn}
        hitSlop={8}
        onPress={onPress}
        style={[
          styles.filter,
          {
            backgroundColor: colors.bg_container,
            borderColor: isOn ? colors.brand_color_6 : colors.bg_container,
          },
        ]}
      >
        <SortDescending size={16} color={colors.text_second} />
        <ThemedText tone="text_second" style={styles.filterText}>
          最新时间
        </ThemedText>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flex: 1 },
  filters: { flexDirection: 'row', alignItems: 'center', height: 44, paddingHorizontal: 16 },
  filter: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 28,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 14,
  },
  filterText: { fontSize: 12, lineHeight: 18 },
});
