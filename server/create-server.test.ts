/** @jest-environment node */
import * as settings from '@/settings';

import { createServer } from './create-server';
import { encrypt, TestClient } from './test-client';

const server = createServer();
let client: TestClient;

beforeEach(() => {
  server.control.reset();
  client = new TestClient(server);
});

test('a login survives an expired token, and ends by a refused refresh, by logout and by `endLogins`', async () => {
  const { auth_token } = await client.login();
  const userInfo = () => client.post('/api/user/userinfo');
  expect((await userInfo()).data.user_name).toBe('林知远');

  server.control.expireAccessTokens();
  expect((await userInfo()).code).toBe(10010);
  const refreshed = await client.post('/api/user/refresh_token', { refresh_token: auth_token });
  client.headers['Access-Token'] = refreshed.data.access_token;
  expect((await userInfo()).code).toBe(0);

  server.control.refuseRefresh(1);
  const refresh = { refresh_token: refreshed.data.auth_token };
  expect((await client.post('/api/user/refresh_token', refresh)).code).toBe(998);
  expect((await client.post('/api/user/refresh_token', refresh)).code).toBe(0);

  await client.post('/api/user/logout');
  expect((await userInfo()).code).toBe(998);
  await client.login();
  server.control.endLogins();
  expect((await userInfo()).code).toBe(998);
});

test('an SMS code creates an account once, and only if it is correct', async () => {
  const phone = encrypt('13900001111');
  const enter = (code: string) => client.post('/api/login/phone_sms', { phone, code, action: 1 });
  expect((await enter('123456')).code).toBe(205);
  await client.post('/api/login/send_code', { phone, action: 1 });
  expect((await enter('000000')).code).toBe(204);
  const { data: first } = await enter('123456');
  await client.post('/api/login/send_code', { phone, action: 1 });
  const { data: second } = await enter('123456');
  expect([first.login_type, second.login_type]).toEqual(['regist', 'login']);
  expect(second.uid).toBe(first.uid);
});

test('a phone number that the account can’t use is refused with its error code', async () => {
  await client.post('/api/login/send_code', { phone: encrypt('13900001111') });
  const taken = { phone: encrypt('13900001111'), code: '123456', action: 1 };
  await client.post('/api/login/phone_sms', taken);
  await client.login();
  const moveTo = async (number: string) => {
    const phone = encrypt(number);
    const sent = await client.post('/api/login/send_code', { phone, action: 3 });
    if (sent.code) return sent.code;
    return (await client.post('/api/login/phone_sms', { phone, code: '123456', action: 3 })).code;
  };
  expect(await moveTo('13900001111')).toBe(206);
  expect(await moveTo('13800138000')).toBe(207);
  expect(await moveTo('23900001111')).toBe(208);
  expect(await moveTo('13900002222')).toBe(0);
});

test('the control fails, delays, holds and records requests', async () => {
  const path = '/api/user/logout';
  const { control } = server;
  control.fail(path, { code: 7, msg: '坏了' }, 2);
  control.fail('POST /api/user/*', { status: 502, body: 'Bad gateway' });
  expect((await client.post(path)).msg).toBe('坏了');
  expect((await client.post(path)).code).toBe(7);
  expect((await server.app.request(path, { method: 'POST' })).status).toBe(502);

  const release = control.hold(path);
  let hasResponse = false;
  const pending = client.post(path, { note: 1 }).then(() => (hasResponse = true));
  expect((await control.waitFor(path, 4)).body).toEqual({ note: 1 });
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(hasResponse).toBe(false);
  release();
  await pending;
  control.delay(path, 30, 1);
  const start = Date.now();
  await client.post(path);
  expect(Date.now() - start).toBeGreaterThanOrEqual(29);
  expect(control.count(path)).toBe(5);
});

test('every image URL in the settings exists', async () => {
  const pictures = Object.values(settings)
    .filter((value) => typeof value === 'string')
    .filter((value) => /\.(gif|jpg|png|svg)$/.test(value));
  const responses = await Promise.all(
    pictures.map((url) => server.app.request(new URL(url).pathname)),
  );
  expect(pictures.length).toBeGreaterThan(5);
  expect(pictures.filter((_, index) => (responses[index]?.status ?? 404) >= 400)).toEqual([]);
});
