import { useQueryClient } from '@tanstack/react-query';
import { useIsFocused, useNavigation, useRouter } from 'expo-router';
import { type ReactNode, useEffect, useRef } from 'react';
import { ActivityIndicator, type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useOpenArticle } from '@/components/cards/open-article';
import {
  buildDailyPlayerTrack,
  formatMonthAndDay,
  resolveDailyVoiceAction,
} from '@/components/daily/daily-audio';
import { useOpenPlayer } from '@/components/daily/use-play-daily';
import { useGenModelStore } from '@/components/gen-model/gen-model-store';
import { GenModelSwitcher } from '@/components/gen-model/GenModelSwitcher';
import { LoadFailed } from '@/components/loading/LoadFailed';
import { toastIfOffline } from '@/components/loading/try-again';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { useShareContext } from '@/components/share/ShareProvider';
import { useRouteParams } from '@/platform/navigation/route-params';
import { ScrollEndView } from '@/platform/scrolling/scroll-end';
import type { DailyEntry, TidewickDaily } from '@/services/api/types/daily';
import { EntryType } from '@/services/api/types/enums';
import { AccountChangedError } from '@/services/http/errors';
import {
  markDailyRead,
  useDailyDetail,
  useDailyFallback,
  useDailyVoiceInfo,
} from '@/services/query/daily';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { syncDailyLargeWidget } from '@/shell/widgets/widget-sync';
import { BackButton } from '@/ui/BackButton';
import { formatChineseDate } from '@/ui/format/time';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';
import { useScreenTask } from '@/ui/use-screen-task';

import { briefingUserName } from './briefing-user-name';
import { DailyDetailHeader } from './DailyDetailHeader';
import { DailyDistributionChart } from './DailyDistributionChart';
import { DailyGreetingCard } from './DailyGreetingCard';
import { DailySection, SectionDivider } from './DailySection';
import { DailyTitleSection } from './DailyTitleSection';
import { greetingPieces } from './greeting';
import { useDailyReadingTracking } from './use-daily-reading-tracking';
import { useModelGeneration } from './use-model-generation';
import { useScrollToEntry } from './use-scroll-to-entry';

/** The daily briefing (日报) of one day. */
export function DailyDetailScreen() {
  useTrackPageName('daily_detail');
  const cache = useQueryClient();
  const params = useRouteParams<'daily_id' | 'dailyId' | 'entry_id' | 'date'>();
  const id = params.daily_id || params.dailyId || '';
  const modelName = useGenModelStore((state) => state.modelName);
  const detail = useDailyDetail(id, false, modelName);
  const daily = detail.data?.daily;
  const { handleScroll } = useDailyReadingTracking(id, daily);
  // After an `AccountChangedError` the briefing isn't missing: it is refetched for the next user.
  const isMissing = detail.isLoadingError && !(detail.error instanceof AccountChangedError);
  const isLeaving = useFallback(id, isMissing, params.entry_id);
  useModelGeneration(id, modelName, daily);

  useEffect(() => {
    if (!daily) return;
    if (id) markDailyRead(cache, id);
    if (daily.daily_id) syncDailyLargeWidget(daily);
  }, [cache, id, daily]);

  const isLoading = detail.isFetching || isLeaving;
  useRefetchIfMissing(!daily && !isLoading && id !== '', detail.refetch);

  if (!daily) {
    return (
      <MissingDaily>
        {isLoading ? <Spinner /> : <Failed query={id ? detail : undefined} />}
      </MissingDaily>
    );
  }
  return <Briefing id={id} daily={daily} params={params} onScroll={handleScroll} />;
}

/**
 * Opens the current briefing instead of one that can't be loaded. Returns whether this is still in
 * progress.
 */
function useFallback(id: string, isMissing: boolean, entryId?: string): boolean {
  const router = useRouter();
  const isFocused = useIsFocused();
  const fallback = useDailyFallback(id, isMissing);
  const fallbackId = isMissing ? fallback.data?.daily_id : undefined;
  const nextId = fallbackId === id ? undefined : fallbackId;

  useEffect(() => {
    if (!nextId || !isFocused) return;
    const entry = entryId ? { entry_id: entryId } : {};
    router.replace({ pathname: '/daily-detail', params: { daily_id: nextId, ...entry } });
  }, [nextId, isFocused, entryId, router]);

  return isMissing && (fallback.isFetching || Boolean(nextId));
}

function MissingDaily({ children }: { children: ReactNode }) {
  const colors = useColors();
  const insets = useSafeAreaInsets();
  return (
    <View style={[styles.screen, { paddingTop: insets.top, backgroundColor: colors.bg_daily }]}>
      <View style={styles.bar}>
        <BackButton />
      </View>
      {children}
    </View>
  );
}

const Spinner = () => (
  <ActivityIndicator size="large" color={useColors().brand_color_6} style={styles.fill} />
);

function Failed({ query }: { query?: { refetch: () => unknown } }) {
  const text = '加载失败，请重试';
  if (query) return <LoadFailed text={text} onRetry={query.refetch} />;
  return (
    <View style={[styles.fill, styles.middle]}>
      <ThemedText tone="text_second">{text}</ThemedText>
    </View>
  );
}

interface BriefingProps {
  id: string;
  daily: TidewickDaily;
  params: { entry_id?: string; date?: string };
  onScroll: ReturnType<typeof useDailyReadingTracking>['handleScroll'];
}

function Briefing({ id, daily, params, onScroll }: BriefingProps) {
  const router = useRouter();
  const colors = useColors();
  const insets = useSafeAreaInsets();
  const requireLogin = useRequireLogin();
  const openArticle = useOpenArticle('briefing');
  const { share } = useShareContext();
  const shareTask = useScreenTask();
  const playTask = usePlayTask(id, daily);

  const { user, blocks: allBlocks, columnar_blocks: columns } = daily;
  const blocks = allBlocks ?? [];
  const day = dayOf(daily, params.date);
  const sectionNames = blocks.map(({ theme }) => theme).join('、');
  const scroller = useRef<ScrollView>(null);
  const { onBlockLayout, onScrollBeginDrag } = useScrollToEntry(scroller, blocks, params.entry_id);

  const handleArticlePress = (entry: DailyEntry) => {
    if (entry.entry_type === EntryType.Topic) {
      router.push({ pathname: '/topic-detail', params: { topic_id: entry.entry_id } });
    } else openArticle(entry);
  };

  const handleShare = () =>
    shareTask.run(() =>
      share({
        type: 'daily',
        dailyId: id,
        title: `${briefingUserName(user)}的${formatChineseDate(day)}`,
        description: greetingPieces(sectionNames).join(''),
        imageUrl: daily.surface_url,
        showCopyText: false,
      }),
    );

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg_daily }]}>
      <DailyDetailHeader
        dateDisplay={formatMonthAndDay(day)}
        insets={insets}
        onBack={() => router.back()}
        onPlayAudio={() => requireLogin(playTask.start)}
        isStarting={playTask.busy}
        onShare={() => requireLogin(handleShare)}
        isSharing={shareTask.busy}
      />
      <ScrollEndView
        ref={scroller}
        onScroll={onScroll}
        onScrollBeginDrag={onScrollBeginDrag}
        scrollEventThrottle={16}
        contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 24 }]}
      >
        <DailyTitleSection
          userNickname={user?.user_nickname}
          userId={user?.user_id}
          userAvatar={user?.user_avatar}
        />
        {!!columns?.length && (
          <DailyDistributionChart
            columnarBlocks={columns}
            userSubChannelCnt={daily.user_sub_channel_cnt ?? 0}
            subChannelUpdateCnt={daily.sub_channel_update_cnt ?? 0}
          />
        )}
        <DailyGreetingCard
          sectionNames={sectionNames}
          onSubscriptionPress={() => requireLogin(() => router.push('/my-subscriptions'))}
        />
        <SectionDivider />
        {blocks.map((block, index) => (
          <View key={index} onLayout={onBlockLayout(index)}>
            <DailySection block={block} blockIndex={index} onArticlePress={handleArticlePress} />
          </View>
        ))}
        <SectionDivider />
        <ThemedText tone="text_second" style={styles.notice}>
          内容由AI生成，请注意甄别
        </ThemedText>
      </ScrollEndView>
      <GenModelSwitcher />
      {playTask.ConfirmDialogHolder}
    </View>
  );
}

/** The briefing's day. If it has none, the day from the URL, or else today. */
function dayOf({ upper_time }: TidewickDaily, date = ''): Date {
  if (upper_time) return new Date(upper_time * 1000);
  const dateFromUrl = new Date(date);
  return Number.isNaN(dateFromUrl.getTime()) ? new Date() : dateFromUrl;
}

function usePlayTask(id: string, daily: TidewickDaily) {
  const voiceInfo = useDailyVoiceInfo(id);
  const navigation = useNavigation();
  const openPlayer = useOpenPlayer();
  const { alert, ConfirmDialogHolder } = useConfirmDialog();
  const { busy, run } = useScreenTask();

  const start = () => {
    if (toastIfOffline()) return;
    run(async (isUnmounted) => {
      const { data } = await voiceInfo.refetch();
      if (isUnmounted() || !navigation.isFocused()) return;
      const { type } = resolveDailyVoiceAction(data);
      if (type === 'unsupported') {
        toast.text('历史数据不支持日报语音生成');
      } else if (type === 'generating' || !data) {
        alert(
          '日报音频正在生成中',
          '还需要5分钟左右的时间，小芯正在努力生成中，待会再来看看吧～',
          '我知道了',
        );
      } else {
        openPlayer(
          buildDailyPlayerTrack({
            dailyId: daily.daily_id,
            date: dayOf(daily),
            voiceInfo: data,
            fallbackSurfaceUrl: daily.surface_url,
          }),
        );
      }
    });
  };

  return { busy, start, ConfirmDialogHolder };
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { height: 48, justifyContent: 'center', paddingHorizontal: 12, alignItems: 'flex-start' },
  fill: { flex: 1 },
  middle: { alignItems: 'center', justifyContent: 'center' },
  content: { padding: 16, gap: 24 },
  notice: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
