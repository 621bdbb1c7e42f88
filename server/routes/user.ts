import type { Api } from '../api';
import { badField, loginRequired } from '../errors';
import { ORIGIN } from '../origin';
import { dailyOwner } from '../world/dailies';

import { createdChannels, MAX_CREATED_CHANNELS } from './channels';

/**
 * Endpoints for the user's data, such as profile, settings and milestones, and for the app, such as
 * its version and feature flags.
 */
export function userRoutes({ get, post, world }: Api) {
  post('/api/tidewick/v1/user/profile', ({ account, body }) => {
    const reader = world.reader(account.uid);
    if (body.has('req_type')) return { profile: reader.introduction };
    reader.introduction = body.text('profile');
  });

  post('/api/tidewick/v1/user_excra/get', ({ reader }) => ({
    subscription_cnt: reader.subscriptions.size,
    create_cnt: createdChannels(world, reader).length,
    collection_cnt: reader.collected.length,
    read_cnt: reader.history.length,
  }));

  post('/api/tidewick/v1/user_settings/get', ({ reader }) => ({ settings: reader.settings }));

  post('/api/tidewick/v1/user_settings/update', ({ reader, body }) => {
    const changes = body.nested('settings');
    for (const name of ['is_slide_reader', 'is_translated'] as const) {
      if (changes.has(name)) reader.settings[name] = changes.flag(name);
    }
  });

  post('/api/tidewick/v1/user_config/get', ({ reader }) => {
    const count = createdChannels(world, reader).length;
    return {
      config_map_ext: {
        user_left_create_channel_limit: String(MAX_CREATED_CHANNELS - count),
        user_create_channel_num: String(count),
      },
    };
  });

  post('/api/tidewick/v1/user_profile/generate', ({ reader, body }) => {
    reader.interests = body.records('labels').map((label) => label.requiredText('category'));
  });

  post('/api/tidewick/v1/feedback/save', ({ body }) => {
    if (!body.text('content').trim()) throw badField('请填写反馈内容');
  });

  post('/api/tidewick/v1/op_status/get', ({ reader, body }) => ({
    value: reader.milestones.get(body.number('report_type')) ?? '',
  }));

  post('/api/tidewick/v1/op_status/report', ({ reader, body }) => {
    reader.milestones.set(body.number('report_type'), body.requiredText('value'));
  });

  /**
   * After a login, merges the guest's data on this device, such as history and subscriptions, into
   * the account.
   */
  post('/api/tidewick/v1/anonymous_login/bind', (call) => {
    const device = world.readers.get(call.header('Anonymous-Id'));
    if (call.header('U-Id') !== call.account.uid) throw loginRequired();
    if (!device) return;
    const reader = world.reader(call.account.uid);
    const known = new Set(reader.history.map(({ entryId }) => entryId));
    reader.history.unshift(...device.history.filter(({ entryId }) => !known.has(entryId)));
    reader.history.sort((a, b) => Number(b.id) - Number(a.id));
    device.readEntryIds.forEach((id) => reader.readEntryIds.add(id));
    for (const [id, subscription] of device.subscriptions) {
      if (!reader.subscriptions.has(id)) reader.subscriptions.set(id, subscription);
    }
    for (const [type, value] of device.milestones) reader.milestones.set(type, value);
    reader.interests = [...new Set([...reader.interests, ...device.interests])];
    for (const [start, job] of device.dailies) {
      if (reader.dailies.has(start)) continue;
      const record = { ...job.record, user: dailyOwner(world, reader) };
      reader.dailies.set(start, { ...job, record });
    }
    world.readers.delete(device.id);
  });

  post('/api/tidewick/v1/app_version/latest', () => ({ app_version: world.appVersion }));
  post('/api/tidewick/v1/jiguang/bind_device', ({ body }) => void body.requiredText('reg_id'));
  get('/api/tidewick/v1/feature_flags', () => ({
    flags: world.flags,
    server_time: world.seconds(),
  }));
  get('/api/guide/extension/list', () => [{ url: `${ORIGIN}/pictures/code/assistant.jpg` }]);
}
