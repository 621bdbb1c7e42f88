import { setDeviceOwner, runForAccount } from './account-work';
import { request } from './request';
import { clearTokens, saveTokens } from './token-store';

jest.mock('./public-ip');

const URL = 'https://api.test/thing';
const settle = () => new Promise((resolve) => setImmediate(resolve));
const fetchMock = jest.fn();
let respond: (data: string) => void;

beforeEach(async () => {
  global.fetch = fetchMock;
  fetchMock.mockImplementation(
    () =>
      new Promise((resolve) => {
        respond = (data) => resolve(Response.json({ code: 0, msg: '', data }));
      }),
  );
  await logOut();
});

async function logIn(userId: string) {
  await saveTokens({ accessToken: userId, authToken: userId, userId, bId: '' });
  setDeviceOwner(userId);
}
async function logOut() {
  await clearTokens();
  setDeviceOwner(null);
}
const CHANGES: [string, () => Promise<void>, string][] = [
  ['logs out', logOut, 'AccountChangedError'],
  ['is replaced by another user', () => logIn('other'), 'AccountChangedError'],
  ['must log in again', clearTokens, 'data'],
  ['logs in again', () => clearTokens().then(() => logIn('reader')), 'data'],
];

test.each(CHANGES)('the pending request of a user who %s', async (_, change, outcome) => {
  await logIn('reader');
  const call = request(URL).catch(({ name }: Error) => name);
  await settle();
  await change();
  respond('data');
  expect(await call).toBe(outcome);
});

test('the request of a guest continues after a login, but not after the following logout', async () => {
  const first = request(URL);
  await settle();
  const respondToFirst = respond;
  const second = request(URL);
  await settle();
  respond('data');
  await logIn('reader');
  expect(await second).toBe('data');
  const rejected = expect(first).rejects.toMatchObject({ name: 'AccountChangedError' });
  await logOut();
  await rejected;
  // Ends the request's time limit, which would keep Jest running.
  respondToFirst('data');
});

test('a request that was not sent before another user logged in is never sent', async () => {
  await logIn('reader');
  let resume = () => {};
  const waiting = new Promise<void>((resolve) => (resume = resolve));
  const work = runForAccount(async (signal) => {
    await waiting;
    if (!signal.aborted) await request(URL);
  }).catch(({ name }: Error) => name);
  const early = request(URL).catch(({ name }: Error) => name);
  await logIn('other');
  resume();
  expect([await work, await early]).toEqual(['AccountChangedError', 'AccountChangedError']);
  await settle();
  expect(fetchMock).not.toHaveBeenCalled();
});
