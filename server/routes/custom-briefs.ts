import {
  type CustomBriefEntry,
  CustomBriefEntryState as State,
  CustomBriefGenerateResult as Result,
  CustomBriefGenerateStage as Stage,
  CustomBriefGenerateStatus as Status,
  type CustomBriefRecord,
} from '@/services/api/types/custom-brief';

import type { Api, Call } from '../api';
import { notFound } from '../errors';
import { pageByRank } from '../lists';
import { articlesFor, makeBrief, readConfig } from '../world/briefs';
import { dayStart } from '../world/dailies';
import type { Job } from '../world/reader';

const PATH_PREFIX = '/api/tidewick/v1/custom_brief';

export function customBriefRoutes({ post, world }: Api) {
  const progressOf = ({ startedAt, doneAt }: Job<CustomBriefRecord>) =>
    Math.min(100, Math.floor(((world.now() - startedAt) / Math.max(1, doneAt - startedAt)) * 100));
  const isRunning = (job: Job<CustomBriefRecord>) => world.now() < job.doneAt;
  const currentRecord = (job: Job<CustomBriefRecord>): CustomBriefRecord =>
    isRunning(job) ? { ...job.record, generate_status: Status.Pending, groups: [] } : job.record;
  const findJob = ({ reader, body }: Call) => {
    const id = body.requiredText('brief_id');
    return reader.briefs.find(({ record }) => record.brief_id === id);
  };

  post(`${PATH_PREFIX}/entry`, ({ reader }): CustomBriefEntry => {
    const [latest] = reader.briefs;
    const base = {
      prefill_config: reader.briefConfig,
      subscribed_channel_count: reader.subscriptions.size,
    };
    if (!latest || (!isRunning(latest) && latest.record.create_time < dayStart(world.seconds()))) {
      const entry_state = reader.briefConfig ? State.HasSavedConfig : State.NotConfigured;
      return { ...base, entry_state, brief_name: reader.briefConfig?.name };
    }
    const { brief_id, name } = latest.record;
    return {
      ...base,
      entry_state: isRunning(latest) ? State.Generating : State.GeneratedToday,
      current_brief_id: brief_id,
      brief_name: name,
      progress: progressOf(latest),
      has_unread: !isRunning(latest) && !reader.openedBriefIds.has(brief_id),
    };
  });

  post(`${PATH_PREFIX}/estimate`, ({ reader, body }) => ({
    total_count: articlesFor(world, reader, readConfig(body.nested('config'))).length,
  }));

  post(`${PATH_PREFIX}/generate`, ({ account, body }) => {
    const reader = world.reader(account.uid);
    const running = reader.briefs.find(isRunning);
    if (running) return { result: Result.AlreadyRunning, brief_id: running.record.brief_id };
    const config = readConfig(body.nested('config'));
    if (body.flag('save_config')) reader.briefConfig = config;
    const record = makeBrief(world, reader, config);
    if (record.origin_count === 0 && config.include_keywords?.length) {
      return { result: Result.EmptyResult };
    }
    const now = world.now();
    reader.briefs.unshift({ record, startedAt: now, doneAt: now + 2 * world.generationTime });
    return { result: Result.Accepted, brief_id: record.brief_id };
  });

  post(`${PATH_PREFIX}/get`, (call) => {
    const job = findJob(call);
    if (!job) return {};
    if (!isRunning(job)) call.reader.openedBriefIds.add(job.record.brief_id);
    return { brief: currentRecord(job) };
  });

  post(`${PATH_PREFIX}/list`, ({ reader, body }) => {
    const { items, ...rest } = pageByRank(reader.briefs, body, ({ record }) => record.brief_id);
    return { brief_list: items.map(currentRecord), ...rest };
  });

  post(`${PATH_PREFIX}/polling`, (call) => {
    const job = findJob(call);
    if (!job) throw notFound('简报');
    const progress = progressOf(job);
    const stage = [Stage.Selecting, Stage.Ranking, Stage.Summarizing][Math.floor(progress / 34)];
    return {
      generate_status: currentRecord(job).generate_status,
      progress,
      stage: isRunning(job) ? stage : Stage.Done,
      expected_minutes: 1,
    };
  });
}
