import * as account from '@/services/api/account';
import * as articles from '@/services/api/articles';
import * as channels from '@/services/api/channels';
import * as collections from '@/services/api/collections';
import * as customBrief from '@/services/api/custom-brief';
import * as daily from '@/services/api/daily';
import * as files from '@/services/api/files';
import * as flags from '@/services/api/flags';
import * as history from '@/services/api/history';
import * as push from '@/services/api/push';
import * as recommend from '@/services/api/recommend';
import * as search from '@/services/api/search';
import * as share from '@/services/api/share';
import * as status from '@/services/api/status';
import * as subscriptions from '@/services/api/subscriptions';
import * as topics from '@/services/api/topics';
import type { LoginResponse } from '@/services/api/types/account';
import type { CustomBriefConfig } from '@/services/api/types/custom-brief';
import { EntryType } from '@/services/api/types/enums';
import * as user from '@/services/api/user';
import * as version from '@/services/api/version';
import * as voice from '@/services/api/voice';
import { saveTokens } from '@/services/http/token-store';

import { createServer } from './create-server';
import { READY_ACCOUNT, SMS_CODE } from './world/accounts';

jest.mock('@/services/http/public-ip');
jest.mock('@/platform/files/form-file', () => ({ toFormFile: async () => new Blob(['picture']) }));

const api = {
  ...account,
  ...articles,
  ...channels,
  ...collections,
  ...customBrief,
  ...daily,
  ...files,
  ...flags,
  ...history,
  ...push,
  ...recommend,
  ...search,
  ...share,
  ...status,
  ...subscriptions,
  ...topics,
  ...user,
  ...version,
  ...voice,
};

const server = createServer();
const { world } = server;
// Short documents have no viewpoints.
const [first, second] = world.articles.flatMap(({ id, viewpoints }) =>
  viewpoints.length ? [id] : [],
);
const [topicId = ''] = world.topics.keys();
const [channelId = '', otherChannelId = ''] = world.channels.keys();
const sources = [
  { info_source_id: [...world.sources.keys()][3] ?? '', info_source_name: '', info_source_type: 1 },
];
const entry = { entry_id: first ?? '', entry_type: EntryType.Web, channel_id: channelId };
const phone = '13911112222';

const some = expect.arrayContaining([expect.anything()]);
const text = expect.stringMatching(/./);
const anyNumber = expect.any(Number);
/** Ids from earlier calls that later calls need. */
const savedIds: Record<string, string> = {};
const saveId = async <T>(name: string, value: Promise<T>, id: (value: T) => unknown) => {
  const result = await value;
  savedIds[name] = String(id(result));
  return result;
};

/** Stores the tokens of a login response, so that the app is logged in. */
async function logIn(login: Promise<LoginResponse>) {
  const response = await login;
  await saveTokens({
    accessToken: response.access_token,
    authToken: response.auth_token,
    userId: response.uid,
    bId: response.b_id,
  });
  return response;
}

const config: CustomBriefConfig = { scope: 1, time_range: 3, depth: 2 };
const todaysDailyId = () =>
  [...world.reader('60210001').dailies.values()][0]?.record.daily_id ?? '';

/** One call for each endpoint function, in this order, with the expected response, if any. */
const CALLS: Record<string, [() => Promise<unknown>, unknown?]> = {
  sendCode: [() => api.sendCode({ phone, action: 1 })],
  loginWithCode: [() => api.loginWithCode({ phone, code: SMS_CODE }), { uid: text, b_id: text }],
  loginWithWeChat: [() => api.loginWithWeChat({ code: 'one' }), { open_info: { open_id: text } }],
  loginWithAurora: [() => api.loginWithAurora({ token: 'carrier' }), { access_token: text }],
  getUserInfo: [api.getUserInfo, { uid: text, phone: READY_ACCOUNT.phone, binding_phone: true }],
  bindWechat: [() => api.bindWechat({ code: 'two' })],
  changePhone: [
    async () => {
      await api.sendCode({ phone: '13911113333', action: 3 });
      return api.changePhone({ phone: '13911113333', code: SMS_CODE });
    },
  ],
  updateUserInfo: [() => api.updateUserInfo({ user_name: '知远' }), { user_name: '知远' }],
  anonymousLoginBind: [() => api.anonymousLoginBind('60210001')],

  getNovelForm: [
    () => api.getNovelForm(entry),
    { novel_form: { title: text, description: text, viewpoints: some }, info_sources: some },
  ],
  getNovelFormLegacy: [() => api.getNovelFormLegacy(entry), { novel_form: { orig_url: text } }],
  getEntryDetail: [() => api.getEntryDetail(entry), { resource: { orig_url: text } }],
  queryResourceInfo: [
    () => api.queryResourceInfo({ entryId: entry.entry_id, entryType: 7 }),
    { resource: { orig_url: text } },
  ],
  getFeedRecommend: [
    () => api.getFeedRecommend({ ...entry, scene: 2 }),
    { feed_list: some, has_more: true },
  ],
  getPositionList: [() => api.getPositionList(entry), some],
  fetchGenerateModelList: [api.fetchGenerateModelList, { models: some, default_model: text }],
  copyToPersonalLibrary: [
    () => api.copyToPersonalLibrary({ ...entry, copy_source: 1, channel_type: 1 }),
  ],
  getPersonalMultiResourceItem: [
    () =>
      api.getPersonalMultiResourceItem({ entryId: world.topics.get(topicId)?.summary.id ?? '' }),
  ],
  getGenerate: [() => api.getGenerate(entry)],
  reportHistory: [() => api.reportHistory({ entryId: entry.entry_id, entryType: 7 })],

  getChannelCategory: [() => api.getChannelCategory(), { channel_categories: some }],
  getThemeData: [api.getThemeData, { colors: some }],
  getChannel: [
    () => api.getChannel({ channel_id: channelId }),
    { subscription_channel: { name: text, info_sources: some, article_count: anyNumber } },
  ],
  getSubscriptionFeed: [
    () => api.getSubscriptionFeed({}),
    { feed_list: some, cursor: text, has_more: true },
  ],
  searchChannels: [
    () => api.searchChannels({ categories: [1] }),
    { channels: some, card_containers: some, has_more: true },
  ],
  searchCardChannels: [() => api.searchCardChannels({ card_id: '新手必订' }), { channels: some }],
  getHotList: [api.getHotList, { channel: some, topic: some, article: some }],
  upsertSubscriptionChannel: [
    () =>
      saveId(
        'channel',
        api.upsertSubscriptionChannel({
          subscription_channel: {
            channel_id: '',
            name: '我的频道',
            info_sources: sources,
            status: 2,
          },
        }),
        (response) => response.channel_id,
      ),
    { channel_id: text },
  ],
  submitChannelFeedback: [
    () =>
      api.submitChannelFeedback({
        user_id: '',
        channel_id: channelId,
        channel_name: '',
        feedback_types: [1],
        content: '',
      }),
  ],
  getChannelUpdateDiagnosis: [() => api.getChannelUpdateDiagnosis({ channel_id: channelId })],
  activateChannel: [() => api.activateChannel({ channel_id: channelId })],
  getChannelUpdateInfo: [
    () => api.getChannelUpdateInfo({ channel_id: channelId }),
    { user_update_cnt: anyNumber },
  ],
  listOfficialChannel: [
    () => api.listOfficialChannel({ source_ids: [sources[0]?.info_source_id ?? ''] }),
    { channels: some },
  ],
  getAigcInfo: [() => api.getAigcInfo({ name: '频道' })],

  listUserSubscribe: [() => api.listUserSubscribe({}), { user_subscribes: some }],
  upsertUserSubscribe: [() => api.upsertUserSubscribe({ channel_id: otherChannelId })],
  batchUpsertUserSubscribe: [
    () => api.batchUpsertUserSubscribe({ channel_ids: [otherChannelId] }),
    { channel_2_subscribe_id: { [otherChannelId]: text } },
  ],
  upsertSubscriptionGroup: [
    () => api.upsertSubscriptionGroup({ name: '新分组', channel_ids: [otherChannelId] }),
  ],
  listSubscriptionGroup: [
    () => saveId('group', api.listSubscriptionGroup(), ({ groups }) => groups?.at(-1)?.group_id),
    { groups: some },
  ],
  moveSubscriptionGroup: [
    () => api.moveSubscriptionGroup({ channel_ids: [otherChannelId], dst_group_id: '' }),
  ],
  deleteSubscriptionGroup: [() => api.deleteSubscriptionGroup({ group_id: savedIds.group ?? '' })],
  delUserSubscribe: [() => api.delUserSubscribe({ channel_ids: [otherChannelId] })],

  getTopic: [() => api.getTopic(topicId), { topic: { name: text, related_article: some } }],
  getTopicFeed: [
    () => api.getTopicFeed({ topic_id: topicId }),
    { feed_list: some, total: anyNumber },
  ],
  listTopic: [() => api.listTopic({ today_topic: true }), { topics: some }],
  subscribeTopic: [() => api.subscribeTopic(topicId)],
  unsubscribeTopic: [() => api.unsubscribeTopic(topicId)],
  searchRelatedTopic: [() => api.searchRelatedTopic({ topic_id: topicId }), { topics: some }],
  reportTopicExposure: [() => api.reportTopicExposure([topicId])],

  listTidewickDaily: [
    () => api.listTidewickDaily({}),
    { daily_list: some, has_trigger_daily: true },
  ],
  getTidewickDaily: [
    () => api.getTidewickDaily({ daily_id: todaysDailyId() }),
    { tidewick_daily: { blocks: some, columnar_blocks: some, sub_channel_update_cnt: anyNumber } },
  ],
  getTidewickDailyVoiceInfo: [
    () => api.getTidewickDailyVoiceInfo({ daily_id: todaysDailyId() }),
    { play_address: text, voice_to_text_infos: some },
  ],
  calTidewickDaily: [
    () => api.calTidewickDaily({ force_cal: true }),
    { tidewick_daily: { generate_status: 1 } },
  ],
  tidewickDailyPolling: [
    () => api.tidewickDailyPolling({ daily_list: [world.seconds()] }),
    { daily_list: some },
  ],

  estimateCustomBrief: [() => api.estimateCustomBrief({ config }), { total_count: anyNumber }],
  generateCustomBrief: [
    () =>
      saveId(
        'brief',
        api.generateCustomBrief({ config, save_config: true, source: 'test' }),
        (response) => response.brief_id,
      ),
    { result: 1, brief_id: text },
  ],
  customBriefEntry: [api.customBriefEntry, { entry_state: 3, prefill_config: config }],
  customBriefPolling: [
    () => api.customBriefPolling({ brief_id: savedIds.brief ?? '' }),
    { stage: 1 },
  ],
  getCustomBrief: [
    () => api.getCustomBrief({ brief_id: savedIds.brief ?? '' }),
    { brief: { total_count: anyNumber } },
  ],
  listCustomBrief: [() => api.listCustomBrief({}), { brief_list: some }],

  search: [() => api.search({ query: '黄金' }), { topics: some, articles: some }],
  parseSearchStatus: [() => api.parseSearchStatus({ keyword: '黄金' }), { is_text: true }],
  searchInfoSource: [
    () => api.searchInfoSource({ category: 0, query: 'https://blog.example/feed' }),
    { info_sources_group: { rss: { info_sources: some }, wechat: { info_sources: [] } } },
  ],

  reportArticleRead: [() => api.reportArticleRead({ entry_list: [entry], read_mode: 2 })],
  reportArticle: [() => api.reportArticle(entry)],
  reportUserBehavior: [
    () =>
      api.reportUserBehavior({
        item_list: [{ entry_id: channelId, entry_type: 51 }],
        behavior_type: 10,
        behavior_value: '1',
        behavior_time: 1,
      }),
  ],
  getReadingHistoryList: [
    () => saveId('reading', api.getReadingHistoryList({}), ({ list }) => list?.[0]?.id),
    { list: some, total: anyNumber, has_more: true },
  ],
  deleteReadingHistoryItem: [() => api.deleteReadingHistoryItem({ id: savedIds.reading ?? '' })],
  deleteReadingHistory: [api.deleteReadingHistory],

  uploadImage: [() => api.uploadImage('file:///a.png'), { oss_url: text }],
  exportMarkdown: [
    () => api.exportMarkdown({ format: 1, entry_list: [entry] }),
    expect.stringMatching(/^# .+[^]*\[阅读原文\]\(http:\/\/localhost/),
  ],
  downloadPdfFile: [() => api.downloadPdfFile({ fileUrl: 'https://a.example/b.pdf' })],
  queryDownloadUrl: [() => api.queryDownloadUrl({ url_id: entry.entry_id })],

  createShareLink: [
    () =>
      saveId('share', api.createShareLink({ entry_id: first }), (response) => response.share_id),
    { share_url: text, share_id: text },
  ],
  createArticleShareLink: [() => api.createArticleShareLink(first ?? ''), { share_url: text }],
  createTopicShareLink: [() => api.createTopicShareLink(topicId), { share_url: text }],
  createDailyShareLink: [() => api.createDailyShareLink(todaysDailyId()), { share_url: text }],
  createSubscriptionShareLink: [api.createSubscriptionShareLink, { share_url: text }],
  createChannelShareLink: [() => api.createChannelShareLink(channelId), { share_url: text }],
  createShareImage: [
    () => api.createShareImage({ share_scene: 1, format: 1, entry_id: first, entry_type: 7 }),
    { images: some },
  ],
  getShareSnapshot: [
    () => api.getShareSnapshot({ share_id: savedIds.share ?? '' }),
    { entry_id: first },
  ],
  shareCopy: [() => api.shareCopy(savedIds.share ?? '')],

  getUserProfile: [api.getUserProfile, { profile: text }],
  updateUserProfile: [() => api.updateUserProfile('新的介绍')],
  getUserExtraData: [
    api.getUserExtraData,
    { subscription_cnt: anyNumber, create_cnt: 4, collection_cnt: anyNumber },
  ],
  updateUserSettings: [() => api.updateUserSettings({ is_slide_reader: true })],
  getUserSettings: [api.getUserSettings, { settings: { is_slide_reader: true } }],
  generateUserProfile: [() => api.generateUserProfile([{ category: '科学' }])],
  saveFeedback: [() => api.saveFeedback({ content: '很好用' })],
  getUserConfig: [
    () => api.getUserConfig({ config_keys: [1] }),
    { config_map_ext: { user_create_channel_num: '4' } },
  ],
  getWechatQrcode: [api.getWechatQrcode, [{ url: text }]],

  upsertCollectionTag: [
    () => saveId('tag', api.upsertCollectionTag({ name: '新标签' }), (response) => response.tag_id),
    { tag_id: anyNumber },
  ],
  addCollection: [() => api.addCollection({ ...entry, tag_ids: [savedIds.tag ?? ''] })],
  listCollections: [
    () => api.listCollections({ tag_ids: [savedIds.tag ?? ''] }),
    { items: [expect.objectContaining({ entry_id: first })], total: 1 },
  ],
  listCollectionTags: [api.listCollectionTags, { tags: some }],
  searchCollectionTags: [() => api.searchCollectionTags({ name: '新' }), { tags: some }],
  deleteCollectionTag: [() => api.deleteCollectionTag({ id: savedIds.tag ?? '' })],
  removeCollection: [() => api.removeCollection(entry)],
  toggleFavorite: [
    () => api.toggleFavorite({ entry_id: second ?? '', entry_type: 7, star: true }),
    { code: 0 },
  ],

  getOpStatus: [() => api.getOpStatus({ report_type: 2 }), { value: '1' }],
  reportOpStatus: [() => api.reportOpStatus({ report_type: 4, value: '1' })],
  clearOpStatusCache: [() => api.clearOpStatusCache(4)],
  getRecommend: [
    () => api.getRecommend({ recommend_mode: 1 }),
    { feed_list: some, has_more: true },
  ],
  getLatestAppVersion: [
    () => api.getLatestAppVersion({ os_type: 2 }),
    { app_version: { version: text } },
  ],
  bindDevice: [() => api.bindDevice({ reg_id: 'device' })],
  getFeatureFlags: [api.getFeatureFlags, { flags: {}, server_time: anyNumber }],

  saveVoiceList: [() => api.saveVoiceList({ entry_list: [entry] })],
  getVoiceList: [api.getVoiceList, { entry_list: [expect.objectContaining({ entry_id: first })] }],
  getVoiceArticleList: [
    () => api.getVoiceArticleList({ voice_list_type: 2, limit: 5 }),
    { entry_list: some },
  ],
  reportVoicePlay: [() => api.reportVoicePlay(entry)],
  getVoicePlayHistory: [() => api.getVoicePlayHistory({}), { entry_list: some, total: anyNumber }],
  batchDeleteVoicePlayHistory: [() => api.batchDeleteVoicePlayHistory({ entry_list: [entry] })],
  clearVoicePlayHistory: [api.clearVoicePlayHistory],

  logout: [api.logout],
  loginWithPassword: [
    () =>
      logIn(api.loginWithPassword({ account: '13911113333', password: READY_ACCOUNT.password })),
    { uid: '60210001' },
  ],
  destroyAccount: [api.destroyAccount],
};

test('every endpoint function of the app gets a valid response', async () => {
  global.fetch = (async (url: string, init: RequestInit) =>
    server.app.request(url, init)) as typeof fetch;
  const functions = Object.entries(api).filter(([, value]) => typeof value === 'function');
  expect(Object.keys(CALLS).sort()).toEqual(functions.map(([name]) => name).sort());

  await logIn(api.loginWithAurora({ token: 'carrier' }));
  const failures: string[] = [];
  for (const [name, [call, expected]] of Object.entries(CALLS)) {
    try {
      const response = await call();
      if (expected !== undefined) expect({ response }).toMatchObject({ response: expected });
    } catch (error) {
      failures.push(`${name}: ${String(error)}`);
    }
  }
  expect(failures.join('\n\n')).toBe('');
});
