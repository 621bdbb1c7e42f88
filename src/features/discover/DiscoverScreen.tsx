import { useRouter } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadFailed } from '@/components/loading/LoadFailed';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { SEARCH_PLACEHOLDER } from '@/components/search/SearchHeader';
import { HIDDEN_PANE } from '@/platform/hidden-pane';
import { useChannelCategories } from '@/services/query/channels';
import { useAnalytics } from '@/shell/analytics/analytics';
import { usePageDuration } from '@/shell/analytics/use-page-duration';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';

import { FeaturedContentSkeleton, MoreChannelsSkeleton } from './DiscoverSkeletons';
import { FeaturedChannels } from './FeaturedChannels';
import { MoreChannels } from './MoreChannels';

const FEATURED = 'discover_featured';
const MORE = 'discover_more_channels';
type PageName = typeof FEATURED | typeof MORE;

const TABS: [PageName, string][] = [
  [FEATURED, '潮芯精选'],
  [MORE, '更多频道'],
];

/** The tab for finding new channels. */
export function DiscoverScreen() {
  const colors = useColors();
  const router = useRouter();
  const { top } = useSafeAreaInsets();
  const { capture } = useAnalytics();
  const requireLogin = useRequireLogin();
  const [shownPage, setShownPage] = useState<PageName>(MORE);
  useTrackPageName(shownPage);
  usePageDuration(FEATURED, shownPage === FEATURED);
  usePageDuration(MORE, shownPage === MORE);

  const { data: categories, isFetching, refetch } = useChannelCategories();
  const isMissing = !categories && !isFetching;
  useRefetchIfMissing(isMissing, refetch);
  const [featured, ...others] = categories ?? [];

  const search = () => {
    capture('discover_search_clicked');
    router.push({ pathname: '/search', params: { source: 'discover' } });
  };
  const create = () =>
    requireLogin(() => {
      capture('channel_create_clicked', { page_name: shownPage });
      router.push('/create-channel');
    });

  const failureView = isMissing && <LoadFailed onRetry={refetch} />;
  return (
    <ThemedView style={[styles.screen, { paddingTop: top + 12 }]}>
      <Touchable
        accessibilityRole="button"
        accessibilityLabel="搜索"
        hitSlop={4}
        onPress={search}
        style={[
          styles.search,
          { backgroundColor: colors.bg_container, borderColor: colors.border_primary },
        ]}
      >
        <IconSymbol name="magnifyingglass" size={18} color={colors.text_third} />
        <ThemedText tone="text_third" numberOfLines={1} style={styles.placeholder}>
          {SEARCH_PLACEHOLDER}
        </ThemedText>
      </Touchable>
      <View style={[styles.header, { borderColor: colors.border_primary }]}>
        <View role="tablist" style={styles.tabs}>
          {TABS.map(([pageName, label]) => (
            <PaneTab
              key={pageName}
              label={label}
              isShown={pageName === shownPage}
              onPress={() => {
                setShownPage(pageName);
                capture('discover_tab_switched', { page_name: pageName });
              }}
            />
          ))}
        </View>
        <Touchable
          accessibilityRole="button"
          hitSlop={8}
          onPress={create}
          style={[styles.create, { borderColor: colors.color_gray_5 }]}
        >
          <IconSymbol name="plus" size={16} color={colors.text_first} />
          <ThemedText style={styles.createText}>创建频道</ThemedText>
        </Touchable>
      </View>
      <View style={styles.panes}>
        <Pane isShown={shownPage === FEATURED}>
          {failureView ||
            (!categories ? (
              <FeaturedContentSkeleton fill />
            ) : (
              featured && <FeaturedChannels category={featured} isShown={shownPage === FEATURED} />
            ))}
        </Pane>
        <Pane isShown={shownPage === MORE}>
          {failureView ||
            (!categories ? <MoreChannelsSkeleton /> : <MoreChannels categories={others} />)}
        </Pane>
      </View>
    </ThemedView>
  );
}

function PaneTab(props: { label: string; isShown: boolean; onPress: () => void }) {
  const { label, isShown, onPress } = props;
  const colors = useColors();
  return (
    <Pressable role="tab" aria-selected={isShown} onPress={onPress} style={styles.tab}>
      <ThemedText style={isShown ? FontWeights.semibold : styles.other}>{label}</ThemedText>
      {isShown && <View style={[styles.mark, { backgroundColor: colors.brand_color_6 }]} />}
    </Pressable>
  );
}

/** Stays mounted while hidden, and keeps its state. */
function Pane({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const { style, ...hidden } = HIDDEN_PANE;
  return (
    <View {...(!isShown && hidden)} style={[StyleSheet.absoluteFill, !isShown && style]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 36,
    marginHorizontal: 16,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 18,
  },
  placeholder: { flex: 1, fontSize: 14, lineHeight: 20 },
  header: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    marginHorizontal: 16,
    paddingBottom: 12,
    borderBottomWidth: 1,
  },
  tabs: { flexDirection: 'row', gap: 24 },
  tab: { paddingTop: 12, paddingBottom: 8 },
  other: { color: 'hsl(0, 0%, 60%)' },
  mark: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 3, borderRadius: 1.5 },
  create: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 28,
    marginTop: 8,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 14,
  },
  createText: { ...FontWeights.medium, fontSize: 13, lineHeight: 18 },
  panes: { flex: 1 },
});
