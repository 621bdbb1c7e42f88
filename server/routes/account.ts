import type { UserInfo } from '@/services/api/types/account';

import type { Api, Call } from '../api';
import { decrypt } from '../cipher';
import { badField, ServerError } from '../errors';
import { ORIGIN } from '../origin';
import { type Account, READY_ACCOUNT } from '../world/accounts';

const BIND_PHONE = 2;
const CHANGE_PHONE = 3;

const userInfo = (account: Account): UserInfo => ({
  uid: account.uid,
  user_name: account.name,
  icon: account.icon,
  open_user_info: account.openId
    ? { user_name: '微信读者', icon: `${ORIGIN}/pictures/person/${account.openId}.jpg` }
    : {},
  phone: account.phone,
  binding_phone: account.phone !== '',
  binding_wechat: account.openId !== '',
});

export function accountRoutes({ postPublic, post, world }: Api) {
  const login = (account: Account, isNew = false) => ({
    ...userInfo(account),
    ...world.logins.start(account.uid),
    b_id: `b${account.uid}`,
    login_type: isNew ? 'regist' : 'login',
  });
  const phoneOf = ({ body }: Call) => decrypt(body.requiredText('phone'), 'phone');

  postPublic('/api/login/send_code', (call) => world.accounts.sendCode(phoneOf(call)));

  postPublic('/api/login/phone_sms', (call) => {
    const phone = phoneOf(call);
    const action = call.body.number('action', 1);
    const account = action === CHANGE_PHONE ? call.account : undefined;
    world.accounts.useCode(phone, call.body.requiredText('code'));
    const owner = world.accounts.find('phone', phone);
    if (account) {
      if (owner === account) throw new ServerError(207, '不能与原手机号相同');
      if (owner) throw new ServerError(206, '该手机号已绑定其他账号');
      account.phone = phone;
      return userInfo(account);
    }
    if (action === BIND_PHONE) {
      const openId = call.body.nested('open_info').requiredText('open_id');
      if (owner?.openId) throw new ServerError(206, '该手机号已绑定其他微信账号');
      const bound = owner ?? world.accounts.create({ phone });
      bound.openId = openId;
      return login(bound, !owner);
    }
    return login(owner ?? world.accounts.create({ phone }), !owner);
  });

  postPublic('/api/login/account', ({ body }) => {
    const account = world.accounts.find('phone', decrypt(body.requiredText('account'), 'account'));
    if (!account) throw new ServerError(210, '找不到该账号，请先注册');
    if (!account.password || account.password !== decrypt(body.requiredText('pwd'), 'pwd')) {
      throw new ServerError(100206, '账号或密码错误');
    }
    return login(account);
  });

  postPublic('/api/login/v2/wechat', ({ body }) => {
    const openId = `wx${body.requiredText('code')}`;
    const account = world.accounts.find('openId', openId);
    if (account) return login(account);
    return { access_token: '', auth_token: '', b_id: '', open_info: { open_id: openId } };
  });

  // The carrier would return the phone number for the token. Here it is always the ready account's.
  postPublic('/api/login/aurora', ({ body }) => {
    body.requiredText('token');
    const { phone } = READY_ACCOUNT;
    return login(world.accounts.find('phone', phone) ?? world.accounts.create({ phone }));
  });

  postPublic('/api/login/wechat_bind', (call) => {
    const openId = `wx${call.body.requiredText('code')}`;
    const owner = world.accounts.find('openId', openId);
    if (owner && owner !== call.account) {
      throw new ServerError(100207, '该微信已绑定其他账号');
    }
    call.account.openId = openId;
  });

  postPublic('/api/user/refresh_token', ({ body }) => {
    const tokens = world.logins.refresh(body.requiredText('refresh_token'));
    return { ...tokens, b_id: `b${tokens.uid}` };
  });

  post('/api/user/userinfo', ({ account }) => userInfo(account));

  post('/api/user/userinfo_update', ({ account, body }) => {
    if (body.has('user_name')) {
      const name = body.requiredText('user_name').trim();
      if (!name) throw badField('昵称不能为空');
      account.name = name;
      return { user_name: name };
    }
    const icon = body.requiredText('icon');
    account.icon =
      body.requiredText('icon_type') === 'default'
        ? icon
        : world.storeUpload('image/png', new Uint8Array(Buffer.from(icon, 'base64')));
    return { icon: account.icon };
  });

  post('/api/user/logout', (call) => {
    void call.account;
    world.logins.end(call.header('Access-Token'));
  });

  post('/api/user/destroy', (call) => {
    const { uid } = call.account;
    world.accounts.remove(uid);
    world.readers.delete(uid);
  });
}
