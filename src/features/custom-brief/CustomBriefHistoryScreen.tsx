import { useRouter } from 'expo-router';
import { type RefObject, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  CustomBriefSheets,
  type CustomBriefSheetsHandle,
} from '@/components/custom-brief/CustomBriefSheets';
import { LoadState } from '@/components/loading/LoadState';
import { NextPageState } from '@/components/loading/NextPageState';
import { PullToRefetch } from '@/components/loading/PullToRefetch';
import { useLoadUntilNotEmpty, useNextPage } from '@/components/loading/use-next-page';
import { UfoIcon } from '@/components/UfoIcon';
import { FlashList } from '@/platform/scrolling/flash-list';
import {
  CustomBriefEntryState as State,
  type CustomBriefEntry,
  type CustomBriefRecord,
} from '@/services/api/types/custom-brief';
import { useCustomBriefEntry, useCustomBriefList } from '@/services/query/custom-brief';
import { joinPages } from '@/services/query/paging';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { Button } from '@/ui/Button';
import { useTimeText } from '@/ui/format/use-time-text';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';

import { historyMeta, historyRows } from './brief-history';
import { ScopeLine } from './ScopeLine';

/** Lists the user's finished briefs. */
export function CustomBriefHistoryScreen() {
  const { bottom } = useSafeAreaInsets();
  const sheets = useRef<CustomBriefSheetsHandle>(null);
  const { data: entry } = useCustomBriefEntry();
  const list = useCustomBriefList();
  const { data, refetch, hasNextPage, isFetching, isFetchNextPageError, fetchNextPage } = list;
  const loadMore = useNextPage(list);
  const today = useTimeText(() => new Date().toDateString());
  const rows = historyRows(
    joinPages(
      data?.pages,
      ({ brief_list }) => brief_list,
      ({ brief_id }) => brief_id,
    ),
    new Date(today),
  );
  const isEmpty = rows.length === 0;
  useLoadUntilNotEmpty(list, isEmpty);

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="历史简报" />
      {!data || (isEmpty && hasNextPage) ? (
        <LoadState query={data ? { isFetching, refetch: fetchNextPage } : list} />
      ) : (
        <FlashList
          data={rows}
          keyExtractor={({ key }) => key}
          getItemType={({ kind }) => kind}
          renderItem={({ item }) =>
            item.kind === 'day' ? <DayLabel day={item.day} /> : <BriefCard brief={item.brief} />
          }
          // By default FlashList keeps visible rows in place, so a new first row would be hidden.
          maintainVisibleContentPosition={{ disabled: true }}
          ItemSeparatorComponent={Gap}
          ListEmptyComponent={<NoBriefs entry={entry} sheets={sheets} />}
          ListFooterComponent={<NextPageState query={list} />}
          refreshControl={<PullToRefetch refetch={refetch} />}
          onEndReachedThreshold={0.4}
          onEndReached={() => {
            if (!isFetchNextPageError) loadMore();
          }}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.list, { paddingBottom: bottom + 22 }]}
        />
      )}
      <CustomBriefSheets ref={sheets} entry={entry} />
    </ThemedView>
  );
}

function DayLabel({ day }: { day: string }) {
  const { border_secondary: backgroundColor } = useColors();
  const line = <View style={[styles.line, { backgroundColor }]} />;
  return (
    <View style={styles.day}>
      {line}
      <ThemedText role="heading" tone="text_third" style={styles.dayText}>
        {day}
      </ThemedText>
      {line}
    </View>
  );
}

function BriefCard({ brief }: { brief: CustomBriefRecord }) {
  const router = useRouter();
  const colors = useColors();
  const { brief_id } = brief;
  const meta = useTimeText(() => historyMeta(brief));
  return (
    <Touchable
      accessibilityRole="link"
      pressedOpacity={0.8}
      onPress={() =>
        router.push({ pathname: '/custom-brief-detail', params: { brief_id, source: 'history' } })
      }
      style={[
        styles.card,
        { backgroundColor: colors.bg_container, borderColor: colors.border_secondary },
      ]}
    >
      <ThemedText numberOfLines={2} style={styles.name}>
        {brief.name || '我的简报'}
      </ThemedText>
      {/* FlashList reuses rows. The key resets the state for another brief. */}
      <ScopeLine key={brief_id} brief={brief} tone="text_second" />
      <ThemedText tone="text_third" style={styles.meta}>
        {meta}
      </ThemedText>
    </Touchable>
  );
}

interface NoBriefsProps {
  entry?: CustomBriefEntry;
  sheets: RefObject<CustomBriefSheetsHandle | null>;
}

function NoBriefs({ entry, sheets }: NoBriefsProps) {
  const colors = useColors();
  const { isLoggedIn } = useAuth();
  const requireLogin = useRequireLogin();

  const start = () => {
    const { entry_state: state, current_brief_id: briefId, prefill_config } = entry ?? {};
    if (!isLoggedIn) requireLogin(() => {});
    else if (state === State.Generating && briefId) sheets.current?.openProgress(briefId);
    else if (state === State.HasSavedConfig && prefill_config) sheets.current?.openReuse();
    else sheets.current?.openConfig();
  };

  return (
    <View style={styles.empty}>
      <UfoIcon size={48} color={colors.color_gray_3} line={colors.text_disable} />
      <ThemedText tone="text_third" style={styles.hint}>
        还没有生成过简报
      </ThemedText>
      <ThemedText tone="text_third" style={styles.hint}>
        选好频道、时间和详略，把一段时间的内容整理成一份简报
      </ThemedText>
      <Button
        label="去生成一份简报"
        color="brand_color_5"
        onPress={start}
        style={styles.start}
        labelStyle={styles.startLabel}
      />
    </View>
  );
}

const Gap = () => <View style={styles.gap} />;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { paddingTop: 8, paddingHorizontal: 16 },
  gap: { height: 10 },
  day: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 28 },
  line: { flex: 1, height: 1 },
  dayText: { fontSize: 12, lineHeight: 18, fontWeight: '700' },
  card: { gap: 6, padding: 14, borderWidth: 1, borderRadius: 14 },
  name: { lineHeight: 23, fontWeight: '800' },
  meta: { fontSize: 11, lineHeight: 16 },
  empty: { alignItems: 'center', gap: 8, paddingTop: 120, paddingHorizontal: 16 },
  hint: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  start: { alignSelf: 'stretch', height: 40, marginTop: 16 },
  startLabel: { fontWeight: '600' },
});
