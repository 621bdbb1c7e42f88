import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { SnapRow, type SnapRowHandle } from '@/platform/scrolling/snap-row';
import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';
import { FontWeights } from '@/ui/colors';
import { Deferred } from '@/ui/Deferred';
import { twoDigits } from '@/ui/format/time';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useStableCallback } from '@/ui/use-stable-callback';

import { DAYS, daysUntil, getDateKey, isSameDay } from './days';

const WEEK = 7;
const LAST_WEEK = DAYS / WEEK - 1;
const BOX_WIDTH = 34;
/** Seven days must fit side by side. */
const MAX_FONT_SCALE = 1.5;
const WEEKDAYS = ['周日', '周一', '周二', '周三', '周四', '周五', '周六'];

export interface DateSelectorHandle {
  scrollToIndex(index: number, animated?: boolean): void;
}

interface DateSelectorProps {
  ref?: Ref<DateSelectorHandle>;
  /** The last day of the strip. */
  today: Date;
  selectedDate: Date;
  onSelectDate: (date: Date) => void;
  /** The keys of both records come from `getDateKey`. */
  dailyReadStatus?: Record<string, boolean | undefined>;
  dailyGeneratedStatus?: Record<string, Status | undefined>;
  /** Width of the page that contains the strip. */
  pageWidth: number;
}

/**
 * A strip of the last days, one week at a time. It scrolls to the selected day. Swiping doesn't
 * change the selection.
 */
export function DateSelector({
  ref,
  today,
  selectedDate,
  onSelectDate,
  dailyReadStatus = {},
  dailyGeneratedStatus = {},
  pageWidth,
}: DateSelectorProps) {
  const row = useRef<SnapRowHandle>(null);
  // On each side, the page has a margin of 12 and this row one of 8.
  const dayWidth = (pageWidth - 40) / WEEK;
  const days = daysUntil(today);
  const weeks = Array.from({ length: DAYS / WEEK }, (_, week) =>
    days.slice(week * WEEK, (week + 1) * WEEK),
  );
  const selected = days.findIndex((day) => isSameDay(day, selectedDate));
  const page = useRef(LAST_WEEK);

  const scrollToIndex = useStableCallback((index: number, animated?: boolean) => {
    const next = Math.floor(index / WEEK);
    if (next === page.current) return;
    page.current = next;
    row.current?.scrollToStop(next, { animated });
  });
  useImperativeHandle(ref, () => ({ scrollToIndex }));
  useEffect(() => {
    if (selected >= 0) scrollToIndex(selected);
  }, [selected, scrollToIndex]);

  return (
    <SnapRow
      ref={row}
      interval={WEEK * dayWidth}
      initialStop={LAST_WEEK}
      onMove={(next) => {
        page.current = next;
      }}
      style={styles.row}
    >
      {weeks.map((week, index) => (
        <View key={index} style={[styles.week, { width: WEEK * dayWidth }]}>
          <Deferred atOnce={index === LAST_WEEK}>
            {() =>
              week.map((day) => (
                <Day
                  key={getDateKey(day)}
                  date={day}
                  isLast={isSameDay(day, today)}
                  isSelected={isSameDay(day, selectedDate)}
                  hasRead={dailyReadStatus[getDateKey(day)] === true}
                  isFinished={dailyGeneratedStatus[getDateKey(day)] === Status.Completed}
                  width={dayWidth}
                  onPress={() => onSelectDate(day)}
                />
              ))
            }
          </Deferred>
        </View>
      ))}
    </SnapRow>
  );
}

interface DayProps {
  date: Date;
  isLast: boolean;
  isSelected: boolean;
  hasRead: boolean;
  isFinished: boolean;
  width: number;
  onPress: () => void;
}

function Day({ date, isLast, isSelected, hasRead, isFinished, width, onPress }: DayProps) {
  const colors = useColors();
  const weekday = WEEKDAYS[date.getDay()];
  const state = [isFinished ? '日报已生成' : '暂无日报', hasRead && '已读'].filter(Boolean);
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={`${date.getMonth() + 1}月${date.getDate()}日 ${weekday}，${state.join('，')}`}
      aria-selected={isSelected}
      onPress={onPress}
      style={[styles.slot, { width }]}
    >
      <View style={[styles.box, isSelected && { borderColor: colors.brand_color_5 }]}>
        <ThemedText
          tone={isFinished ? 'text_first' : 'text_third'}
          maxFontSizeMultiplier={MAX_FONT_SCALE}
          style={styles.number}
        >
          {isLast ? '今' : twoDigits(date.getDate())}
        </ThemedText>
        {hasRead ? (
          <IconSymbol name="checkmark" size={14} color={colors.brand_color_5} />
        ) : (
          <ThemedText
            tone={isFinished ? 'text_second' : 'text_third'}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
            style={styles.weekday}
          >
            {weekday}
          </ThemedText>
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // `dayWidth` is computed from this margin.
  row: { marginHorizontal: 8 },
  week: { flexDirection: 'row' },
  slot: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  box: {
    width: BOX_WIDTH,
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 8,
  },
  number: { ...FontWeights.semibold, fontSize: 15, lineHeight: 20 },
  weekday: { fontSize: 10, lineHeight: 14 },
});
