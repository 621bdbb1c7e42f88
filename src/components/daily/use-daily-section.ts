import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useLayoutEffect, useReducer, useRef } from 'react';

import { useIsMounted } from '@/platform/use-is-mounted';
import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';
import { getUserMessage } from '@/services/http/errors';
import { type DailyList, useCalDaily, useDailyList, useDailyPolling } from '@/services/query/daily';
import { queryKeys } from '@/services/query/keys';
import { toastFailure } from '@/shell/toast-failure';
import { syncDailyLargeWidget, syncDailySmallWidget } from '@/shell/widgets/widget-sync';

import { dayBounds, sectionBounds } from './days';
import { canGenerate, createSectionState, reduceSection } from './section-state';

const POLL_INTERVAL = 5000;

/** State of the home tab's briefing section, kept in sync with the server. */
export function useDailySection(isRefreshing: boolean) {
  const cache = useQueryClient();
  const [state, dispatch] = useReducer(reduceSection, undefined, () => {
    const now = Date.now();
    const initial = createSectionState(now);
    const { lower, upper } = sectionBounds(initial.lastDay);
    const list = cache.getQueryData<DailyList>(queryKeys.daily.list(lower, upper));
    return list
      ? reduceSection(initial, { type: 'listed', list, isServerResponse: false, now })
      : initial;
  });
  const { mutateAsync: calculate } = useCalDaily();
  const isMounted = useIsMounted();

  const { lower, upper } = sectionBounds(state.lastDay);
  const list = useDailyList(lower, upper, { persist: true });
  const polling = useDailyPolling(state.polling, { refetchInterval: POLL_INTERVAL });

  /** `dataUpdatedAt` of the last response. Local changes to the cached list keep that time. */
  const lastResponseAt = useRef(0);
  const applyList = useEffectEvent((data: typeof list.data, updatedAt: number) => {
    if (!data) return;
    const isServerResponse = updatedAt !== lastResponseAt.current;
    lastResponseAt.current = updatedAt;
    dispatch({ type: 'listed', list: data, isServerResponse, now: Date.now() });
    if (isServerResponse && data.dailyList.length > 0) syncDailySmallWidget(data.dailyList);
  });
  // A layout effect, or the section would briefly offer to turn on briefings that are already on.
  useLayoutEffect(() => applyList(list.data, list.dataUpdatedAt), [list.data, list.dataUpdatedAt]);

  useEffect(() => {
    if (polling.data) dispatch({ type: 'polled', items: polling.data });
  }, [polling.data]);

  useEffect(() => {
    if (state.pollingEnds === undefined) return;
    const timer = setTimeout(() => {
      dispatch({ type: 'pollingEnded' });
      void cache.invalidateQueries({ queryKey: queryKeys.daily.all });
    }, state.pollingEnds - Date.now());
    return () => clearTimeout(timer);
  }, [state.pollingEnds, cache]);

  useEffect(() => {
    if (!isRefreshing) return;
    dispatch({ type: 'refresh', now: Date.now() });
    void cache.invalidateQueries({ queryKey: queryKeys.daily.all });
  }, [isRefreshing, cache]);

  /**
   * Days whose briefing the user has just requested and which `state.generating` doesn't contain
   * yet: a double tap can be faster than the re-render.
   */
  const requestedDays = useRef<number[]>([]);
  useEffect(() => {
    requestedDays.current = [];
  }, [state.generating]);

  const generate = async (day: Date) => {
    const { start, end } = dayBounds(day);
    if (!canGenerate(state, day) || requestedDays.current.includes(start)) return;
    requestedDays.current.push(start);
    dispatch({ type: 'generate', day });
    try {
      const { daily, itemData } = await calculate({ upper_time: end });
      if (!isMounted()) return;
      dispatch({ type: 'generated', day, item: itemData, now: Date.now() });
      const isReadable = daily?.generate_status === Status.Completed && daily.blocks?.length;
      if (isReadable) syncDailyLargeWidget(daily);
    } catch (error) {
      if (!isMounted()) return;
      dispatch({ type: 'failed', day });
      toastFailure(error, getUserMessage(error) ?? '生成失败，请稍后重试');
    }
  };

  return { state, dispatch, list, generate };
}
