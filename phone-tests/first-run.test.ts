import { READY_ACCOUNT, SMS_CODE } from '../server/world/accounts';

import { fill, press, shownRoute, shownText, start } from './app-driver';
import { takeFaults } from './faults';

afterEach(() => expect(takeFaults()).toEqual([]));

test('a new user gets through consent, first run and login', async () => {
  await start();
  await press('同意并继续');
  expect(shownRoute()).toBe('(onboarding)/welcome');
  await press('开始探索');
  await press('旅行');
  await press('下一步');
  expect(shownRoute()).toBe('(onboarding)/channels');
  await press('下一步');
  expect(shownRoute()).toBe('(tabs)/subscribe');
  expect(shownText()).toContain('全部已读');

  await press('我的');
  await fill('请输入手机号', READY_ACCOUNT.phone);
  await press('同意');
  await press('验证并登录');
  await fill('验证码', SMS_CODE);
  expect(shownRoute()).toBe('(tabs)/profile');
  expect(shownText()).toContain('订阅的频道');
});
