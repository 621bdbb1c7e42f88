import { useRouter } from 'expo-router';
import { type ComponentProps, memo, type Ref, useDeferredValue, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { LoadFailed } from '@/components/loading/LoadFailed';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { SectionHeading } from '@/components/SectionHeading';
import { SnapRow, type SnapRowHandle } from '@/platform/scrolling/snap-row';
import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useAccountKey } from '@/shell/auth/use-account-key';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { useColumn } from '@/ui/column';
import { FixedScheme, useColors } from '@/ui/theme';
import { useStableCallback } from '@/ui/use-stable-callback';

import { dailyEntity } from './daily-entity';
import { DailyCardPlaceholder, DailyReportCard } from './DailyReportCard';
import { DateSelector, type DateSelectorHandle } from './DateSelector';
import { DAYS, getDateKey, isSameDay } from './days';
import { SectionBanner } from './pictures';
import { type SectionDay, sectionDays } from './section-state';
import { useDailySection } from './use-daily-section';
import { usePlayDaily } from './use-play-daily';

/** The page's margin on each side of the section. */
const PAGE_MARGIN = 12;
const CARD_MARGIN = 4;
const LAST_INDEX = DAYS - 1;

interface MyDailySectionProps {
  /** The outer view, for measuring the section's position. */
  ref?: Ref<View>;
  /** True while the page is refreshing. The section then refetches its own data. */
  isRefreshing: boolean;
}

/** The user's daily briefings of the last days, for the home tab. */
export function MyDailySection({ ref, isRefreshing }: MyDailySectionProps) {
  const colors = useColors();
  const account = useAccountKey();
  return (
    <View
      ref={ref}
      collapsable={false}
      style={[styles.section, { backgroundColor: colors.bg_container }]}
    >
      {/* Remounts after a logout: requests of the old account must not affect the next one. */}
      <Briefings key={account} isRefreshing={isRefreshing} />
    </View>
  );
}

/** The card is narrower than the section, so that the edge of the next card is visible. */
function computeCardLayout(pageWidth: number) {
  const cardWidth = pageWidth - 2 * PAGE_MARGIN - 32;
  return { cardWidth, slotWidth: cardWidth + 2 * CARD_MARGIN };
}

function Briefings({ isRefreshing }: { isRefreshing: boolean }) {
  const router = useRouter();
  const { capture } = useAnalytics();
  const requireLogin = useRequireLogin();
  const { state, dispatch, list, generate } = useDailySection(isRefreshing);
  const { play, loadingId } = usePlayDaily();
  const dateStrip = useRef<DateSelectorHandle>(null);
  const carousel = useRef<SnapRowHandle>(null);
  const loggedDays = useRef(new Set<string>());

  const { lastDay, selected, isOn } = state;
  const allDays = sectionDays(state);
  const days = isOn ? allDays : allDays.slice(LAST_INDEX);
  const { width: pageWidth } = useColumn();
  const { cardWidth, slotWidth } = computeCardLayout(pageWidth);
  const rangeKey = `${isOn} ${getDateKey(lastDay)}`;
  const selectedStop = isOn ? selected : 0;
  // The first frame needs only the cards in sight, so that the app starts faster.
  const rendersAll = useDeferredValue(true, false);

  const isMissing = list.isError || (!list.data && !list.isFetching);
  useRefetchIfMissing(isMissing, list.refetch);

  /**
   * The day may have a briefing by now: the list is the persisted one, whose `dataUpdatedAt` is 0,
   * and the server hasn't responded yet.
   */
  const mayBeOutdated = ({ type }: SectionDay) =>
    type === 'not_completed' && list.dataUpdatedAt === 0 && list.isFetching;

  // When the range of days changes, scroll to the last week.
  useEffect(() => dateStrip.current?.scrollToIndex(LAST_INDEX, false), [rangeKey]);

  const report = (event: string, { item }: SectionDay, status = item?.generateStatus) =>
    capture(event, {
      content_entity: dailyEntity(item),
      daily_status: status ?? Status.NotCompleted,
    });

  const reportView = (index: number) => {
    const day = days[index];
    if (!day || loggedDays.current.has(getDateKey(day.date))) return;
    loggedDays.current.add(getDateKey(day.date));
    report('daily_card_entry_viewed', day, isOn ? undefined : Status.NotCompleted);
  };

  const chooseDate = (date: Date) => {
    const index = days.findIndex((day) => isSameDay(day.date, date));
    const day = days[index];
    if (!isOn || !day) return;
    report('daily_date_switched', day);
    dispatch({ type: 'select', index });
    carousel.current?.scrollToStop(index);
  };

  const openDay = (day: SectionDay & { date: Date }) => {
    const { date, type, item } = day;
    report('daily_card_clicked', day);
    if (type === 'not_completed') void generate(date);
    else if (item?.id) {
      dispatch({ type: 'read', day: date });
      const params = { daily_id: item.id, date: date.toISOString() };
      router.push({ pathname: '/daily-detail', params });
    }
  };

  const playAudio = ({ date, item }: SectionDay & { date: Date }) => {
    if (!item?.id || !item.voicePlayAddress) return;
    dispatch({ type: 'read', day: date });
    play({ id: item.id, date, surfaceUrl: item.surfaceUrl });
  };

  const pressCard = useStableCallback((index: number) => {
    const day = days[index];
    if (day) requireLogin(isOn ? () => openDay(day) : () => router.push('/enable-daily'));
  });
  const playCard = useStableCallback((index: number) => {
    const day = days[index];
    if (day) requireLogin(() => playAudio(day));
  });

  return (
    <>
      <FixedScheme scheme="light">
        <View style={styles.header}>
          <SectionBanner />
          <SectionHeading lead="我的" subject="日报" />
        </View>
      </FixedScheme>
      <DateSelector
        ref={dateStrip}
        today={lastDay}
        selectedDate={allDays[selected]?.date ?? lastDay}
        onSelectDate={chooseDate}
        dailyReadStatus={mapDays(allDays, ({ item }) => item?.hasRead)}
        dailyGeneratedStatus={mapDays(allDays, ({ item }) => item?.generateStatus)}
        pageWidth={pageWidth}
      />
      {!list.data ? (
        <View style={styles.placeholder}>
          <DailyCardPlaceholder width={cardWidth}>
            {isMissing && <LoadFailed onRetry={list.refetch} />}
          </DailyCardPlaceholder>
        </View>
      ) : (
        <SnapRow
          key={rangeKey}
          ref={carousel}
          interval={slotWidth}
          inset={PAGE_MARGIN}
          initialStop={selectedStop}
          scrollEnabled={isOn}
          onMove={(index) => dispatch({ type: 'select', index })}
          onStopVisible={reportView}
        >
          {days.map((day, index) =>
            !rendersAll && Math.abs(index - selectedStop) > 1 ? (
              <View key={day.date.toISOString()} style={{ width: slotWidth }} />
            ) : mayBeOutdated(day) ? (
              <DailyCardPlaceholder key={day.date.toISOString()} width={cardWidth} />
            ) : (
              <DayCard
                testID={`daily-card-${allDays.indexOf(day)}`}
                key={day.date.toISOString()}
                index={index}
                time={day.date.getTime()}
                cardType={day.type}
                width={cardWidth}
                channelCount={day.item?.channelCount}
                articleCount={day.item?.articleCount}
                voicePlayAddress={day.item?.voicePlayAddress}
                isVoiceLoading={loadingId !== undefined && loadingId === day.item?.id}
                title={day.item?.title}
                recReason={day.item?.recReason}
                onPress={pressCard}
                onPlayPress={playCard}
              />
            ),
          )}
        </SnapRow>
      )}
    </>
  );
}

type DayCardProps = Omit<
  ComponentProps<typeof DailyReportCard>,
  'date' | 'onPress' | 'onPlayPress'
> & {
  index: number;
  time: number;
  onPress: (index: number) => void;
  onPlayPress: (index: number) => void;
};

/** Takes only primitives and stable callbacks, so it doesn't re-render when another day changes. */
const DayCard = memo(function DayCard({
  index,
  time,
  onPress,
  onPlayPress,
  ...cardProps
}: DayCardProps) {
  return (
    <DailyReportCard
      {...cardProps}
      date={new Date(time)}
      onPress={() => onPress(index)}
      onPlayPress={() => onPlayPress(index)}
    />
  );
});

function mapDays<Value>(
  days: (SectionDay & { date: Date })[],
  getValue: (day: SectionDay) => Value,
): Record<string, Value> {
  return Object.fromEntries(days.map((day) => [getDateKey(day.date), getValue(day)]));
}

const styles = StyleSheet.create({
  section: { gap: 10, paddingBottom: 14, borderRadius: 16, overflow: 'hidden' },
  header: {
    minHeight: 52,
    justifyContent: 'center',
    paddingHorizontal: 16,
  },
  placeholder: { marginLeft: PAGE_MARGIN },
});
