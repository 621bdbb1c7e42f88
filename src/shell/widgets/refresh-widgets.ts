import { getHotList } from '@/services/api/channels';
import { calTidewickDaily, getTidewickDaily, listTidewickDaily } from '@/services/api/daily';
import type { TidewickDaily } from '@/services/api/types/daily';
import { AccountChangedError } from '@/services/http/errors';
import type { DailyItemData } from '@/services/query/daily';
import { hotTopics } from '@/services/query/hot-list';
import { queryKeys } from '@/services/query/keys';
import { queryClient } from '@/services/query/query-client';

import { getInstalledWidgetKinds, reloadWidgets } from './widget-bridge';
import { syncDailyLargeWidget, syncDailySmallWidget, syncTopicWidget } from './widget-sync';

const WEEK_IN_SECONDS = 7 * 86_400;

/** In milliseconds. Reloads several times, because a launcher may apply new data late. */
const RELOAD_DELAYS = [500, 2000, 5000];

/** Updates the widgets from the server. If a request fails, that widget keeps its data. */
export async function syncWidgetsOnLaunch(): Promise<void> {
  const kinds = await getInstalledWidgetKinds();
  await Promise.allSettled([
    syncTopics(),
    syncWeek(),
    kinds?.includes('DailyLargeWidget') && syncToday(),
  ]);
  for (const delay of RELOAD_DELAYS) setTimeout(reloadWidgets, delay);
}

async function syncTopics(): Promise<void> {
  const topics = (await getHotList(0))?.topic;
  if (topics?.length) syncTopicWidget(topics);
}

async function syncWeek(): Promise<void> {
  const now = Math.floor(Date.now() / 1000);
  const response = await listTidewickDaily({
    cursor: '',
    limit: 7,
    date_lower: now - WEEK_IN_SECONDS,
    date_upper: now,
  });
  if (response?.daily_list?.length) syncDailySmallWidget(response.daily_list);
}

async function syncToday(): Promise<void> {
  const daily = (await calTidewickDaily({}))?.tidewick_daily;
  if (!daily?.daily_id) return;
  syncDailyLargeWidget(daily.blocks?.length ? daily : await refetchDaily(daily));
}

async function refetchDaily(daily: TidewickDaily): Promise<TidewickDaily> {
  const { daily_id } = daily;
  try {
    const response = await getTidewickDaily({ daily_id, query_generated: false });
    return response?.tidewick_daily ?? daily;
  } catch (error) {
    if (error instanceof AccountChangedError) throw error;
    return daily;
  }
}

/** Updates the widgets from the query cache. */
export function refreshWidgetsFromCache(): void {
  const topics = queryClient.getQueryData(hotTopics.queryKey);
  if (topics?.length) syncTopicWidget(topics);

  const briefings = readDailyCache<{ dailyList?: DailyItemData[] }>('list').flatMap(
    (data) => data?.dailyList ?? [],
  );
  if (briefings.length) syncDailySmallWidget(briefings);

  const daily = readDailyCache<{ daily?: TidewickDaily }>('detail')
    .map((data) => data?.daily)
    .find((each) => each?.daily_id);
  if (daily) syncDailyLargeWidget(daily);
}

function readDailyCache<T>(branch: 'list' | 'detail'): (T | undefined)[] {
  return queryClient
    .getQueriesData<T>({ queryKey: [...queryKeys.daily.all, branch] })
    .map(([, data]) => data);
}
