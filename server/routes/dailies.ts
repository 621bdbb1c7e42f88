import {
  type DailyVoiceInfo,
  DailyVoiceStatus,
  type TidewickDaily,
  TidewickDailyGenerateStatus as Status,
} from '@/services/api/types/daily';

import type { Api } from '../api';
import { notFound, ServerError } from '../errors';
import { pageByIndex } from '../lists';
import { themeColor } from '../pictures/color';
import { briefingVoice } from '../speech/briefing-speech';
import { dayStart, failedDaily, findDaily, makeDaily } from '../world/dailies';
import type { Job } from '../world/reader';

const DAILY_ENABLED = 4;

export function dailyRoutes({ post, world }: Api) {
  /** The current state of a briefing. It has no articles and no audio until it is finished. */
  const currentDaily = ({ record, doneAt }: Job<TidewickDaily>): TidewickDaily =>
    world.now() >= doneAt
      ? record
      : { ...record, generate_status: Status.Pending, blocks: [], voice_play_address: '' };

  const findJob = (id: string) => {
    const job = findDaily(world, id);
    if (!job) throw notFound('日报');
    return job;
  };

  post('/api/tidewick/v1/tidewick_daily/cal', ({ reader, body }) => {
    const start = dayStart(body.number('upper_time', world.seconds()));
    if (start > world.seconds()) throw new ServerError(100402, '还没有到生成这天日报的时间');
    if (reader.subscriptions.size === 0) {
      throw new ServerError(100401, '还没有订阅频道，订阅后小芯就能为你整理日报');
    }
    const old = reader.dailies.get(start);
    const hasFailed = old && currentDaily(old).generate_status === Status.NotCompleted;
    if (old && !hasFailed && !body.flag('force_cal')) return { tidewick_daily: currentDaily(old) };
    const now = world.now();
    const record = makeDaily(world, reader, start);
    const job = {
      record: world.dailiesFail ? failedDaily(record) : record,
      startedAt: now,
      doneAt: now + world.generationTime,
    };
    reader.dailies.set(start, job);
    return { tidewick_daily: currentDaily(job) };
  });

  post('/api/tidewick/v1/tidewick_daily/list', ({ reader, body }) => {
    const lower = body.number('date_lower');
    const upper = body.number('date_upper', Infinity);
    const dailies = [...reader.dailies.values()]
      .map(currentDaily)
      .filter(({ upper_time }) => upper_time >= lower && upper_time <= upper)
      .sort((a, b) => b.upper_time - a.upper_time);
    const { items, ...rest } = pageByIndex(dailies, body);
    return {
      daily_list: items,
      has_trigger_daily: reader.milestones.get(DAILY_ENABLED) === '1',
      subscribe_count: reader.subscriptions.size,
      ...rest,
    };
  });

  post('/api/tidewick/v1/tidewick_daily/get', ({ reader, body }) => {
    const job = findJob(body.requiredText('daily_id'));
    const daily = currentDaily(job);
    const isOwn = [...reader.dailies.values()].includes(job);
    if (isOwn && daily.generate_status === Status.Completed) {
      job.record = { ...job.record, has_read: true };
    }
    return { tidewick_daily: daily, has_generated: true, use_new_daily: true };
  });

  post('/api/tidewick/v1/tidewick_daily/polling', ({ reader, body }) => ({
    daily_list: body.numbers('daily_list').flatMap((time) => {
      const job = reader.dailies.get(dayStart(time));
      return job ? [currentDaily(job)] : [];
    }),
  }));

  post(
    '/api/tidewick/v1/tidewick_daily/get_voice_info',
    async ({ body }): Promise<DailyVoiceInfo> => {
      const daily = currentDaily(findJob(body.requiredText('daily_id')));
      if (!daily.voice_play_address) return { status: DailyVoiceStatus.Generating };
      return {
        status: DailyVoiceStatus.Completed,
        ...(await briefingVoice(daily)),
        surface_url: daily.surface_url,
        theme_color: themeColor(daily.daily_id),
      };
    },
  );
}
