import { getSecureItem } from '@/platform/storage/secure-store';
import { API_HOSTS, setCurrentEnv } from '@/services/http/environment';
import { encrypt } from '@/services/http/payload-cipher';
import { clearTokens, saveTokens } from '@/services/http/token-store';

import {
  anonymousLoginBind,
  changePhone,
  destroyAccount,
  loginWithCode,
  loginWithPassword,
  sendCode,
} from './account';
import { getHotList, getSubscriptionFeed } from './channels';
import { toggleFavorite } from './collections';
import { calTidewickDaily } from './daily';
import { downloadPdfFile, exportMarkdown, uploadImage } from './files';
import { getRecommend } from './recommend';
import { parseSearchStatus, search } from './search';
import {
  createArticleShareLink,
  createChannelShareLink,
  createShareLink,
  createSubscriptionShareLink,
} from './share';
import { clearOpStatusCache, getOpStatus, reportOpStatus } from './status';
import { EntryType } from './types/enums';
import { OpStatusType } from './types/status';

jest.mock('@/platform/device', () => ({
  appVersion: '',
  deviceInfo: { model: '', brand: '', manufacturer: '', osVersion: '' },
  getAndroidId: async () => 'device',
}));
jest.mock('@/platform/files/form-file', () => ({
  toFormFile: async (uri: string, type: string, name: string) => `${uri} ${type} ${name}`,
}));

interface Call {
  path: string;
  method?: string;
  headers: Record<string, string>;
  body: BodyInit | null | undefined;
}

let calls: Call[];
let nextResponse: { status?: number; text: string };

const succeedWith = (data: unknown) => {
  nextResponse = { text: JSON.stringify({ code: 0, msg: '', data }) };
};
const lastCall = () => calls.at(-1)!;
const lastBody = () => JSON.parse(lastCall().body as string) as unknown;

beforeEach(async () => {
  calls = [];
  succeedWith(null);
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const { pathname, search } = new URL(String(input));
    if (!pathname.startsWith('/api/')) throw new Error('offline');
    calls.push({
      path: pathname + search,
      method: init?.method,
      headers: init?.headers as Record<string, string>,
      body: init?.body,
    });
    return new Response(nextResponse.text, {
      status: nextResponse.status ?? 200,
      headers: { 'content-type': 'application/json' },
    });
  });
  await saveTokens({ accessToken: 'access', authToken: 'auth', userId: 'stored', bId: 'b' });
});

describe('the account service', () => {
  const origin = { source: 8, sub_source: 802 };
  const phone = encrypt('13800000000');

  it.each([
    ['code', () => sendCode({ phone: '13800000000', action: 2 }), { phone, source: 8, action: 2 }],
    [
      'login',
      () => loginWithCode({ phone: '13800000000', code: '123456', open_info: '' }),
      { phone, code: '123456', action: 1, ...origin, placement: '' },
    ],
    [
      'phone binding',
      () =>
        loginWithCode({ phone: '13800000000', code: '1', action: 2, open_info: { id: 'wechat' } }),
      { phone, code: '1', action: 2, open_info: { id: 'wechat' }, ...origin, placement: '' },
    ],
    [
      'phone change',
      () => changePhone({ phone: '13800000000', code: '1' }),
      { phone, code: '1', action: 3, ...origin, placement: '' },
    ],
    [
      'password login',
      () => loginWithPassword({ account: 'reader', password: 'secret' }),
      { account: encrypt('reader'), pwd: encrypt('secret'), ...origin },
    ],
  ])('receives secrets in encrypted form: %s', async (_, send, body) => {
    await send();
    expect(lastBody()).toEqual(body);
  });

  it('receives the headers that only one request has', async () => {
    await destroyAccount();
    expect(lastCall()).toMatchObject({ headers: { 'Soure-Id': '8' }, body: undefined });

    await anonymousLoginBind('just-logged-in');
    expect(lastCall().headers).toMatchObject({ 'U-Id': 'just-logged-in', 'App-Version': '1.0.0' });
  });
});

it('sends the defaults of a feed request and leaves out optional fields', async () => {
  await getSubscriptionFeed({ cursor: undefined });
  expect(lastBody()).toEqual({
    sort_type: 2,
    channel_ids: [],
    limit: 20,
    cursor: '',
    filter_unread: false,
  });
});

it('writes the parameters of a GET request into the URL', async () => {
  await getHotList();
  expect(lastCall()).toMatchObject({
    method: 'GET',
    path: '/api/tidewick/v1/hot/list?query_type=0',
  });
  await getRecommend({});
  expect(lastCall().path).toBe('/api/tidewick/v1/recommend');
  await getRecommend({ cursor: '', article_id: 'a&b', recommend_mode: 2 });
  expect(lastCall().path).toBe('/api/tidewick/v1/recommend?recommend_mode=2&article_id=a%26b');
});

it('requests a briefing with the current time for today, or with midnight for another day', async () => {
  jest.useFakeTimers({ now: new Date(2026, 4, 20, 9, 30, 15, 700), doNotFake: ['setTimeout'] });
  const toUnixSeconds = (...time: [number, number, number, number?, number?, number?]) =>
    new Date(...time).getTime() / 1000;
  const now = toUnixSeconds(2026, 4, 20, 9, 30, 15);
  try {
    await calTidewickDaily();
    expect(lastBody()).toEqual({ upper_time: now });
    await calTidewickDaily({ upper_time: toUnixSeconds(2026, 4, 20, 23, 59, 59), new_user: true });
    expect(lastBody()).toEqual({ upper_time: now, new_user: true });
    await calTidewickDaily({ upper_time: toUnixSeconds(2026, 4, 19, 23, 59, 59) });
    expect(lastBody()).toEqual({ upper_time: toUnixSeconds(2026, 4, 19) });
  } finally {
    jest.useRealTimers();
  }
});

describe('search', () => {
  it.each([
    ['search', () => search({ query: '芯片' })],
    ['link detection', () => parseSearchStatus({ keyword: 'https://example.com' })],
  ])('works for guests: %s', async (_, send) => {
    await send();
    expect(lastCall().headers).toHaveProperty('Access-Token', 'access');

    // With only one of the two tokens, the user isn't logged in.
    await clearTokens();
    await saveTokens({ accessToken: 'access', authToken: '', userId: '', bId: '' });
    nextResponse = { text: '{"code":998,"msg":"请登录"}' };
    await expect(send()).rejects.toMatchObject({ code: 998, message: '请登录' });
    expect(lastCall().headers).not.toHaveProperty('Access-Token');
  });
});

describe('share links', () => {
  const common = { source: 'app', lang: 'zh', format: 0 };

  beforeEach(() => succeedWith({ share_id: 'abc' }));

  it.each([
    [
      'a subscription list',
      () => createSubscriptionShareLink(),
      { entry_id: '', entry_type: 14, share_scene: 11 },
    ],
    [
      'a channel',
      () => createChannelShareLink('c'),
      { entry_id: 'c', entry_type: 14, share_scene: 10, meta: { channel_id: 'c' } },
    ],
    [
      'a multi-source article without its own id',
      () => createArticleShareLink('e', '', EntryType.Multi),
      { entry_id: 'e', entry_type: 7 },
    ],
    [
      'a multi-source article',
      () => createArticleShareLink('e', 'c', EntryType.Multi, 'm'),
      { share_scene: 1, multi_id: 'm', first_entry_id: 'e', first_entry_type: 7, channel_id: 'c' },
    ],
  ])('contain the shared content: %s', async (_, create, body) => {
    await create();
    expect(lastBody()).toEqual({ ...common, ...body });
  });

  it('use the production site if the server returns only an id', async () => {
    const { h5 } = API_HOSTS.prod;
    API_HOSTS.prod.h5 = 'https://published.example';
    setCurrentEnv('qa');
    try {
      await expect(createShareLink({})).resolves.toEqual({
        share_url: 'https://published.example/s/abc',
        share_id: 'abc',
      });
    } finally {
      API_HOSTS.prod.h5 = h5;
      setCurrentEnv('prod');
    }
    succeedWith(null);
    await expect(createShareLink({})).rejects.toThrow('创建分享链接失败: 缺少 share_url/share_id');
  });
});

describe('files', () => {
  it('uploads an image as a form, with the fields in the order that the server expects', async () => {
    succeedWith({ oss_url: 'https://example.com/a.png' });
    await expect(uploadImage('file:///a.jpg')).resolves.toEqual({
      oss_url: 'https://example.com/a.png',
    });
    expect([...(lastCall().body as FormData).entries()]).toEqual([
      ['upload_file_type', '1'],
      ['file_name', 'avatar.png'],
      ['content', 'file:///a.jpg image/png avatar.png'],
    ]);
  });

  it.each(['# 周报', '', '{"code":0,"msg":"示例"}', '[1]', 'null', '{"code":7}'])(
    'exports the document %j unchanged',
    async (text) => {
      nextResponse = { text };
      await expect(exportMarkdown({ format: 1, entry_list: [] })).resolves.toBe(text);
      expect(lastCall().headers).toMatchObject({
        'Access-Token': 'access',
        'Trace-Id': expect.any(String),
      });
    },
  );

  it('rejects if the server returns an error instead of a file', async () => {
    nextResponse = { text: '{"code":300,"msg":"没有权限","data":null}' };
    await expect(exportMarkdown({ format: 1, entry_list: [] })).rejects.toMatchObject({
      name: 'ApiError',
      code: 300,
      message: '没有权限',
    });
    await expect(downloadPdfFile({ fileUrl: 'a' })).rejects.toThrow('没有权限');
    nextResponse = { status: 500, text: '' };
    await expect(exportMarkdown({ format: 1, entry_list: [] })).rejects.toThrow(
      '导出失败: HTTP 500',
    );
    await expect(downloadPdfFile({ fileUrl: 'a' })).rejects.toThrow('下载 PDF 失败: 500 ');
  });
});

it('rejects a file that was received only in part', async () => {
  const response = new Response('# 周', { headers: { 'content-length': '8' } });
  // Like expo/fetch on Android, `text()` returns a partial body after the connection drops.
  response.text = async () => '# 周';
  jest.mocked(fetch).mockResolvedValue(response);
  await expect(exportMarkdown({ format: 1, entry_list: [] })).rejects.toThrow('5 of 8');

  const broken = new ReadableStream({ pull: (stream) => stream.error(new Error('reset')) });
  const second = new Response(broken);
  second.text = async () => '# 周';
  jest.mocked(fetch).mockResolvedValue(second);
  await expect(exportMarkdown({ format: 1, entry_list: [] })).rejects.toThrow('reset');
});

it('a file request times out after a minute without data', async () => {
  jest.useFakeTimers();
  const body = new ReadableStream();
  jest.mocked(fetch).mockImplementation(async () => new Response(body));
  const failed = expect(exportMarkdown({ format: 1, entry_list: [] })).rejects.toThrow();
  await jest.advanceTimersByTimeAsync(60_000);
  await failed;
  jest.useRealTimers();
});

describe('milestones', () => {
  const report_type = OpStatusType.OnboardingCompleted;

  beforeEach(() => clearOpStatusCache(report_type));

  it('requests a milestone until it is reached, and then uses the cache', async () => {
    succeedWith({ value: '' });
    await expect(getOpStatus({ report_type })).resolves.toEqual({ value: '' });
    succeedWith({ value: '1' });
    await getOpStatus({ report_type });
    expect(calls).toHaveLength(2);
    await expect(getOpStatus({ report_type })).resolves.toEqual({ value: '1' });
    expect(calls).toHaveLength(2);
  });

  it('caches a milestone only after the server has accepted it', async () => {
    nextResponse = { text: '{"code":1,"msg":"失败"}' };
    await expect(reportOpStatus({ report_type, value: '1' })).rejects.toThrow('失败');
    await expect(getSecureItem('op_status_2')).resolves.toBeNull();
    succeedWith(null);
    await reportOpStatus({ report_type, value: '1' });
    await expect(getSecureItem('op_status_2')).resolves.toBe('1');
  });
});

it('adds and removes a favourite with the fields that each endpoint expects', async () => {
  const entry = { entry_id: 'e', entry_type: EntryType.Web };
  await expect(toggleFavorite({ ...entry, star: true })).resolves.toEqual({ code: 0 });
  expect(lastBody()).toEqual({ ...entry, channel_id: '' });
  await toggleFavorite({ ...entry, star: false });
  expect(lastCall().path).toBe('/api/tidewick/v1/collections/del');
  expect(lastBody()).toEqual({ entry_id: 'e', channel_id: '' });
});
