import { useRouter } from 'expo-router';
import { useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useOpenArticle } from '@/components/cards/open-article';
import { LoadState } from '@/components/loading/LoadState';
import { NextPageState } from '@/components/loading/NextPageState';
import { PullToRefetch } from '@/components/loading/PullToRefetch';
import { useLoadUntilNotEmpty, useNextPage } from '@/components/loading/use-next-page';
import { FlashList } from '@/platform/scrolling/flash-list';
import type { ReadingHistoryItem } from '@/services/api/types/history';
import { joinPages } from '@/services/query/paging';
import {
  useClearReadingHistory,
  useDeleteReadingHistoryItem,
  useReadingHistoryList,
} from '@/services/query/reading-history';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { toastFailure } from '@/shell/toast-failure';
import { IconSymbol } from '@/ui/IconSymbol';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import { HistoryRow } from './HistoryRow';

export function ReadingHistoryScreen() {
  const router = useRouter();
  const colors = useColors();
  const history = useReadingHistoryList();

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        title="最近阅读"
        rightElement={
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="搜索"
            hitSlop={10}
            onPress={() => router.push({ pathname: '/library-search', params: { tab: 'history' } })}
          >
            <IconSymbol name="magnifyingglass" size={24} color={colors.text_second} />
          </Pressable>
        }
      />
      {history.data ? (
        <>
          <HistoryCount count={history.data.pages[0]?.total ?? 0} />
          <HistoryList history={history} />
        </>
      ) : (
        <LoadState query={history} />
      )}
    </ThemedView>
  );
}

/** Number of items in the reading history, and a button that clears the history. */
function HistoryCount({ count }: { count: number }) {
  const colors = useColors();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const { mutateAsync: clearHistory } = useClearReadingHistory();
  const runAccountAction = useAccountAction();

  const clear = () => clearHistory().catch((error) => toastFailure(error, '清空失败，请重试'));
  const confirmClear = () =>
    confirm({
      title: '清空最近阅读',
      message: '其他登录潮芯账号设备的阅读记录也将同步清空。',
      confirmText: '清空',
      danger: true,
      onConfirm: () => runAccountAction(clear),
    });

  return (
    <View style={[styles.count, { borderColor: colors.border_primary }]}>
      <ThemedText tone="text_second" style={styles.small}>
        共 {count} 条历史记录
      </ThemedText>
      {count > 0 && (
        <>
          <View style={[styles.divider, { backgroundColor: colors.color_gray_4 }]} />
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="清空"
            hitSlop={12}
            onPress={confirmClear}
            style={styles.clear}
          >
            <ThemedText tone="text_second" style={styles.small}>
              清空
            </ThemedText>
            <IconSymbol name="trash" size={16} color={colors.text_second} />
          </Pressable>
        </>
      )}
      {ConfirmDialogHolder}
    </View>
  );
}

function HistoryList({ history }: { history: ReturnType<typeof useReadingHistoryList> }) {
  const { bottom } = useSafeAreaInsets();
  const openArticle = useOpenArticle('library');
  const { mutateAsync: deleteItem } = useDeleteReadingHistoryItem();
  const runAccountAction = useAccountAction();
  const { data, refetch, hasNextPage } = history;
  const loadMore = useNextPage(history);
  const items = joinPages(
    data?.pages,
    (page) => page.items,
    ({ id }) => id,
  );

  // The user may delete all loaded rows while there are more on the server.
  useLoadUntilNotEmpty(history, items.length === 0);

  // On a busy phone, both taps of a double tap can arrive before the row has disappeared.
  const deletingIds = useRef(new Set<string>());
  const remove = async ({ id }: ReadingHistoryItem) => {
    if (deletingIds.current.has(id)) return;
    deletingIds.current.add(id);
    await deleteItem({ id }).catch((error) => toastFailure(error, '删除失败，请重试'));
    deletingIds.current.delete(id);
  };

  return (
    <FlashList
      data={items}
      // Not `entry_id`: an article that was read twice can be listed twice.
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <HistoryRow
          item={item}
          onOpen={openArticle}
          onDelete={(row) => runAccountAction(() => remove(row))}
        />
      )}
      ItemSeparatorComponent={Separator}
      // By default FlashList keeps visible rows in place, so a new first row would be hidden.
      maintainVisibleContentPosition={{ disabled: true }}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom: bottom + 16 }}
      refreshControl={<PullToRefetch refetch={refetch} />}
      onEndReachedThreshold={0.3}
      onEndReached={loadMore}
      ListEmptyComponent={
        hasNextPage ? null : (
          <ThemedText tone="text_third" style={styles.empty}>
            暂无阅读历史
          </ThemedText>
        )
      }
      ListFooterComponent={<NextPageState query={history} />}
    />
  );
}

function Separator() {
  const colors = useColors();
  return (
    <View style={{ backgroundColor: colors.bg_container }}>
      <View style={[styles.separator, { backgroundColor: colors.border_primary }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  count: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 44,
    paddingHorizontal: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  small: { fontSize: 14, lineHeight: 20 },
  divider: { width: 1, height: 12 },
  clear: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  separator: { height: StyleSheet.hairlineWidth, marginLeft: 16 },
  empty: { marginTop: 160, textAlign: 'center' },
});
