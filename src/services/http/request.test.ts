/*
 * Runs `request` and `uploadFile` against a scripted `fetch` and checks what a caller, the token
 * store, analytics and the login listener get to see. Before each test, `beforeEach` installs
 * `fetchMock` and stores a login named `old`. A test then sets the replies, mostly through
 * `serve`, which answers token refreshes separately from other calls. Token names such as
 * `old-access` and `new-access` show which login a request was sent with. The first half goes
 * through a table of failures; the second is about the timing of refreshes, logins and logouts.
 */
import { setPostHogClient, type AnalyticsClient } from './analytics-client';
import { request, uploadFile } from './request';
import { setOnTokenExpiredListener } from './token-expired';
import { clearTokens, getAccessToken, saveTokens } from './token-store';

jest.mock('./public-ip');

const URL = 'https://api.test/api/tidewick/v1/thing';
const EXPIRED = '登录已过期，请重新登录';
const TIMED_OUT = '请求超时，请检查网络连接或稍后重试';
const UNREADABLE = '服务器响应格式错误，请检查网络连接或稍后重试';

const capture = jest.fn();
const onLoginEnded = jest.fn();
const fetchMock = jest.fn<Promise<Response>, [string, RequestInit]>();

/**
 * Logins with different names but the same `userId` belong to one account. Pass another `userId`
 * to simulate a change of account.
 */
const createLogin = (name: string, userId = 'reader') => ({
  accessToken: `${name}-access`,
  authToken: `${name}-auth`,
  userId,
  bId: 'b',
});

const createEnvelope = (code: number, msg = '', data: unknown = null) =>
  createResponse({ code, msg, data });

function createResponse(
  body: unknown,
  init: ResponseInit = {},
  type = 'application/json; charset=utf-8',
) {
  // A string is sent as it is, which allows broken JSON and web pages as bodies.
  const text = typeof body === 'string' ? body : JSON.stringify(body);
  return new Response(text, { ...init, headers: { 'Content-Type': type } });
}

const createRefreshResponse = (name: string) =>
  createEnvelope(0, '', { access_token: `${name}-access`, auth_token: `${name}-auth` });

const isRefresh = (url: string) => url.endsWith('/api/user/refresh_token');
const getRefreshCalls = () => fetchMock.mock.calls.filter(([url]) => isRefresh(url));
const getSentToken = (init: RequestInit) =>
  (init.headers as Record<string, string>)['Access-Token'];

/** Responds to token refreshes with `refresh`, and to other requests with `call`. */
function serve(
  call: (token: string | undefined) => Response | Promise<Response>,
  refresh: () => Response | Promise<Response> = () => createEnvelope(1, 'refused'),
) {
  fetchMock.mockImplementation(async (url, init) =>
    isRefresh(url) ? refresh() : call(getSentToken(init)),
  );
}

/**
 * Settles only when the request is aborted, so a test that uses it must advance fake timers to the
 * time limit.
 */
function neverRespond(_url: string, init: RequestInit): Promise<Response> {
  return new Promise((_, reject) => {
    init.signal?.addEventListener('abort', () => reject(new Error('Aborted')));
  });
}

/**
 * Lets a test decide when a response arrives. `resolve` is set before the return, because a
 * promise runs its executor immediately.
 */
function deferred<T>() {
  let resolve!: (value: T) => void;
  const promise = new Promise<T>((settle) => (resolve = settle));
  return { promise, resolve };
}

/**
 * Waits until pending promise callbacks have run, so that calls already started get as far as the
 * `fetch` they wait for.
 */
const settle = () => new Promise((resolve) => setImmediate(resolve));

beforeEach(async () => {
  fetchMock.mockReset();
  global.fetch = fetchMock as unknown as typeof fetch;
  setPostHogClient({ capture } as unknown as AnalyticsClient);
  setOnTokenExpiredListener(onLoginEnded);
  await saveTokens(createLogin('old'));
});

// Fake timers left on would block `settle` in later tests, because they replace `setImmediate` as
// well.
afterEach(() => {
  jest.useRealTimers();
});

/**
 * One row of the table below, used for both a request and an upload. `report` holds the expected
 * facts of the analytics event, or null if none may be sent.
 */
interface Failure {
  name: string;
  reply: (url: string, init: RequestInit) => Promise<Response>;
  error: object;
  /** The error of an upload, if it isn't `error`. */
  uploadError?: object;
  report: { error_type: string; [fact: string]: unknown } | null;
  /** How many analytics events are sent: a request that is sent twice can report two. */
  reports?: number;
  /** The stored access token after the failure, null after a logout. By default, the old one. */
  token?: string | null;
}

const httpError = (status: number, message: string) => ({ name: 'HttpError', status, message });
const apiError = (code: number, message: string) => ({ name: 'ApiError', code, message });
const ACCOUNT_CHANGED = { name: 'AccountChangedError' };
const plainError = (message: string) => ({ name: 'Error', message });
/**
 * 300 characters, so that the cut after 200 shows in the expected messages.
 */
const html = '<html>'.padEnd(300, 'x');
const notJson = `服务器返回非 JSON 格式数据: text/html. 内容: ${html.slice(0, 200)}`;

const failures: Failure[] = [
  {
    name: 'no response within a minute',
    reply: neverRespond,
    error: plainError(TIMED_OUT),
    uploadError: plainError('文件上传超时，请检查网络连接或稍后重试'),
    report: {
      error_type: 'timeout',
      message: TIMED_OUT,
      duration: 60000,
    },
  },
  {
    name: 'a broken connection',
    reply: () => Promise.reject(new TypeError('Network request failed')),
    error: { name: 'TypeError', message: 'Network request failed' },
    report: { error_type: 'fetch_error', message: 'Network request failed' },
  },
  {
    name: 'a failed status with a message',
    reply: async () => createResponse({ msg: '服务繁忙' }, { status: 500 }),
    error: httpError(500, '服务繁忙'),
    report: { error_type: 'http_error', status: 500, message: '服务繁忙' },
  },
  {
    name: 'a failed status without a message',
    // The body has neither `msg` nor `message`, so the text is built from the status.
    reply: async () => createResponse({}, { status: 502, statusText: 'Bad Gateway' }),
    error: httpError(502, 'HTTP 502: Bad Gateway'),
    report: { error_type: 'http_error', status: 502, message: 'HTTP 502: Bad Gateway' },
  },
  {
    name: 'a failed status with a web page',
    reply: async () => createResponse(html, { status: 404 }, 'text/html'),
    error: httpError(404, html.slice(0, 200)),
    report: { error_type: 'http_error', status: 404, message: html.slice(0, 200) },
  },
  {
    name: 'a web page instead of JSON',
    reply: async () => createResponse(html, {}, 'text/html'),
    error: httpError(200, notJson),
    report: { error_type: 'parse_error', message: notJson },
  },
  {
    name: 'incomplete JSON',
    // The analytics event gets the parser's message, while the caller gets the general text.
    reply: async () => createResponse('{"code":0,'),
    error: plainError(UNREADABLE),
    report: { error_type: 'parse_error', message: expect.stringContaining('JSON') },
  },
  {
    name: 'JSON without an envelope',
    reply: async () => createResponse('null'),
    error: plainError(UNREADABLE),
    report: { error_type: 'parse_error' },
  },
  {
    name: 'a login that has ended',
    // Code 998 ends the login of a request without a refresh. An upload passes on the server's
    // message and keeps the tokens.
    reply: async () => createEnvelope(998, '在别处登录'),
    error: apiError(998, EXPIRED),
    uploadError: apiError(998, '在别处登录'),
    report: { error_type: 'login_required', code: 998, message: '在别处登录' },
    token: null,
  },
  {
    name: 'an expired token and a refused refresh',
    // Code 10010 leads to a refresh, which is refused with code 1. Only then are the tokens
    // removed.
    reply: async (url) => (isRefresh(url) ? createEnvelope(1, 'refused') : createEnvelope(10010)),
    error: apiError(10010, EXPIRED),
    report: { error_type: 'token_expired', code: 10010, message: 'token 已过期，请重新登录' },
    token: null,
  },
  {
    name: 'a token that has expired again on the retry',
    // The refresh works, but the retry fails with 988 again. Both attempts are reported, and the
    // new tokens stay because the server has just issued them.
    reply: async (url) =>
      isRefresh(url) ? createRefreshResponse('new') : createEnvelope(988, '令牌过期'),
    error: apiError(988, '令牌过期'),
    report: { error_type: 'token_expired', code: 988, message: '令牌过期' },
    reports: 2,
    token: 'new-access',
  },
  {
    name: 'any other code',
    reply: async () => createEnvelope(993, '内容不存在'),
    error: apiError(993, '内容不存在'),
    report: null,
  },
];

/**
 * Returns the error as a value, and a text if the call succeeds, which then fails the comparison
 * with the expected error. The handlers are attached before the clock moves, so a rejection in the
 * meantime is not unhandled.
 */
async function outcomeOf(call: Promise<unknown>): Promise<unknown> {
  const outcome = call.then(
    () => 'no failure',
    (error: unknown) => error,
  );
  // Reaches the request time limit of 60,000 ms. The async variant also runs promise callbacks,
  // which a call needs to get from one step to the next.
  await jest.advanceTimersByTimeAsync(60000);
  return outcome;
}

describe.each(failures)('$name', ({ reply, error, uploadError, report, reports, token }) => {
  // Runs after the outer `beforeEach`, so the login is saved before the timers are replaced.
  beforeEach(() => {
    jest.useFakeTimers();
    fetchMock.mockImplementation(reply);
  });

  test('rejects a request', async () => {
    // The query `?phone=1` must not show up in analytics: the event is expected to contain the
    // bare `URL`.
    expect(await outcomeOf(request(`${URL}?phone=1`, { method: 'PUT' }))).toMatchObject(error);
    expect(capture).toHaveBeenCalledTimes(report ? (reports ?? 1) : 0);
    if (report) {
      const common = { url: URL, method: 'PUT', duration: expect.any(Number) };
      // Looks at the last event, which is that of the retry if two were sent.
      expect(capture).toHaveBeenLastCalledWith(
        'network_error',
        expect.objectContaining({ ...common, ...report }),
      );
    }
    // Null means a logout here and undefined means no change, so `??` couldn't tell them apart.
    expect(getAccessToken()).toBe(token === undefined ? 'old-access' : token);
    expect(onLoginEnded).toHaveBeenCalledTimes(token === null ? 1 : 0);
  });

  test('rejects an upload without an analytics event', async () => {
    const failure = await outcomeOf(uploadFile(URL, new FormData()));
    expect(failure).toMatchObject(uploadError ?? error);
    expect(capture).not.toHaveBeenCalled();
    // An upload ends the login only after a refused refresh. For code 998 the row says `token:
    // null`, but this is false and the next line expects `old-access`.
    const hasEnded = report?.error_type === 'token_expired' && token === null;
    expect(getAccessToken()).toBe(hasEnded ? null : (token ?? 'old-access'));
    expect(onLoginEnded).toHaveBeenCalledTimes(hasEnded ? 1 : 0);
  });
});

// A request without login headers says nothing about the stored login, so these codes cause no
// refresh, retry or logout.
test.each([998, 10010])('without login headers, code %d is an ordinary error', async (code) => {
  serve(() => createEnvelope(code, '请登录'));
  await expect(request(URL, { skipAuth: true })).rejects.toMatchObject(apiError(code, '请登录'));
  expect(getSentToken(fetchMock.mock.calls[0]![1])).toBeUndefined();
  expect(getAccessToken()).toBe('old-access');
  expect(fetchMock).toHaveBeenCalledTimes(1);
  expect(capture).not.toHaveBeenCalled();
});

test('a request that fails before the agreements are accepted sends no analytics event', async () => {
  // Without a client there is nowhere to send the event, and the caller must still get the HTTP
  // error.
  setPostHogClient(null);
  serve(() => createResponse({ msg: '服务繁忙' }, { status: 500 }));
  await expect(request(URL)).rejects.toMatchObject(httpError(500, '服务繁忙'));
});

test('sends JSON, lets custom headers override the others, and sends no empty body', async () => {
  serve(() => createEnvelope(0, '', 'data'));
  const headers = { 'U-Id': 'other' };
  await expect(request(URL, { method: 'POST', body: { a: null }, headers })).resolves.toBe('data');
  await request(URL, { method: 'POST', body: '' });
  await uploadFile(URL, new FormData());
  const [first, second, upload] = fetchMock.mock.calls.map(([, init]) => init);
  expect(first).toMatchObject({
    method: 'POST',
    body: '{"a":null}',
    headers: { 'Content-Type': 'application/json', 'Auth-Token': 'old-auth', 'U-Id': 'other' },
  });
  expect(second!.body).toBeUndefined();
  expect(second!.headers).toHaveProperty('Content-Type', 'application/json');
  // `fetch` has to set this header itself for form data, because it contains the boundary between
  // the parts.
  expect(upload!.headers).not.toHaveProperty('Content-Type');
});

describe('expired tokens', () => {
  // Returns the token it was sent as the data, so the result of a request shows which token
  // succeeded.
  const expiredUnless = (token: string) => (sent: string | undefined) =>
    sent === token ? createEnvelope(0, '', sent) : createEnvelope(10010);

  test('ten simultaneous requests share one refresh and are all sent again', async () => {
    serve(expiredUnless('new-access'), () => createRefreshResponse('new'));
    const results = await Promise.all(Array.from({ length: 10 }, () => request(URL)));
    expect(results).toEqual(Array(10).fill('new-access'));
    expect(getRefreshCalls()).toHaveLength(1);
    expect(getRefreshCalls()[0]![1]).toMatchObject({
      method: 'POST',
      body: '{"refresh_token":"old-auth"}',
      headers: { 'Auth-Token': 'old-auth' },
    });
    // Ten calls with the old token, one refresh and ten retries.
    expect(fetchMock).toHaveBeenCalledTimes(21);
  });

  test('a request that fails after the refresh is sent again without another refresh', async () => {
    const slow = deferred<Response>();
    let first = true;
    serve(
      (token) => {
        // Holds back only the first call; later ones are answered according to their token.
        if (!first) return expiredUnless('new-access')(token);
        first = false;
        return slow.promise;
      },
      () => createRefreshResponse('new'),
    );
    const late = request(URL);
    // Makes sure that `late` takes the held response. The next request then goes through the whole
    // refresh before `late` learns that its token has expired.
    await settle();
    await request(URL);
    slow.resolve(createEnvelope(10010));
    await expect(late).resolves.toBe('new-access');
    expect(getRefreshCalls()).toHaveLength(1);
  });

  test('a rejected refresh opens the login only once, even for late responses', async () => {
    const slow = deferred<Response>();
    let calls = 0;
    // Nine requests fail at once and share the refused refresh. The first one gets its 10010 after
    // the logout and must neither refresh nor open the login again.
    serve(() => (++calls === 1 ? slow.promise : createEnvelope(10010)));
    const outcomes = Promise.allSettled(Array.from({ length: 10 }, () => request(URL)));
    await settle();
    slow.resolve(createEnvelope(10010));
    for (const outcome of await outcomes) {
      expect(outcome).toMatchObject({ reason: apiError(10010, EXPIRED) });
    }
    expect(getRefreshCalls()).toHaveLength(1);
    expect(onLoginEnded).toHaveBeenCalledTimes(1);
  });

  // None of these failures says that the server refuses the token, so the tokens stay and the
  // caller gets the error of the refresh instead of a demand to log in.
  test.each<[string, Failure['reply'], object]>([
    ['no network', () => Promise.reject(new TypeError('Failed to fetch')), { name: 'TypeError' }],
    ['no response within a minute', neverRespond, plainError(TIMED_OUT)],
    ['an overloaded server', async () => createResponse({}, { status: 503 }), { status: 503 }],
    [
      'a hotspot’s login page',
      async () => createResponse(html, {}, 'text/html'),
      plainError(UNREADABLE),
    ],
  ])('%s during the refresh does not end the login', async (_, reply, error) => {
    jest.useFakeTimers();
    let isReachable = false;
    fetchMock.mockImplementation(async (url, init) => {
      if (!isRefresh(url)) return expiredUnless('new-access')(getSentToken(init));
      return isReachable ? createRefreshResponse('new') : reply(url, init);
    });
    // Both requests wait for the same failed refresh and get its error.
    const outcomes = await Promise.all([outcomeOf(request(URL)), outcomeOf(request(URL))]);
    expect(outcomes).toMatchObject([error, error]);
    expect(getRefreshCalls()).toHaveLength(1);
    expect(getAccessToken()).toBe('old-access');
    expect(onLoginEnded).not.toHaveBeenCalled();
    isReachable = true;
    // The failed refresh must not be remembered: as soon as the server is reachable, a new one is
    // sent.
    await expect(request(URL)).resolves.toBe('new-access');
  });

  // Status 401 counts as a refusal even with a web page as its body, unlike the 503 above.
  test('an HTTP error that refuses the refresh ends the login', async () => {
    serve(
      () => createEnvelope(10010),
      () => createResponse(html, { status: 401 }, 'text/html'),
    );
    await expect(request(URL)).rejects.toMatchObject(apiError(10010, EXPIRED));
    expect(getAccessToken()).toBeNull();
    expect(onLoginEnded).toHaveBeenCalledTimes(1);
  });

  // After a login to another account, the old request fails with `AccountChangedError`; after a
  // logout, with the usual expiry message.
  test.each([
    ['a login', () => saveTokens(createLogin('newer', 'other')), 'newer-access', ACCOUNT_CHANGED],
    ['a logout', () => clearTokens(), null, apiError(10010, EXPIRED)],
  ])(
    '%s during the refresh is respected, whether the refresh succeeds or fails',
    async (_, change, token, error) => {
      // The first reply would store `stale` tokens over the user's change, and the second would
      // end a login that it doesn't belong to.
      for (const reply of [createRefreshResponse('stale'), createEnvelope(1, 'refused')]) {
        await saveTokens(createLogin('old'));
        const refresh = deferred<Response>();
        serve(
          () => createEnvelope(10010),
          () => refresh.promise,
        );
        const call = request(URL).catch((error: unknown) => error);
        // Lets the request receive its 10010 and start the refresh before the account changes.
        await settle();
        await change();
        refresh.resolve(reply);
        expect(await call).toMatchObject(error);
        await settle();
        expect(getAccessToken()).toBe(token);
      }
      // One refresh for each of the two rounds.
      expect(getRefreshCalls()).toHaveLength(2);
      expect(onLoginEnded).not.toHaveBeenCalled();
    },
  );
});

test.each([998, 10010])(
  'a late response with code %d to a request of the old login does not end the new one',
  async (code) => {
    const slow = deferred<Response>();
    serve(() => slow.promise);
    const call = request(URL).catch((error: unknown) => error);
    await settle();
    // With code 998, the response arrives while the new tokens are still being written.
    const saved = saveTokens(createLogin('newer', 'other'));
    // Code 10010 arrives after the new login has been written completely, so both moments are
    // covered.
    if (code === 10010) await saved;
    slow.resolve(createEnvelope(code));
    expect(await call).toMatchObject(ACCOUNT_CHANGED);
    await saved;
    expect(getAccessToken()).toBe('newer-access');
    // The request isn't repeated, since it would then be sent for the other account.
    expect(fetchMock).toHaveBeenCalledTimes(1);
    expect(onLoginEnded).not.toHaveBeenCalled();
  },
);
