/*
 * Wraps the account service's calls: codes by SMS, the ways to log in, the user's profile, and
 * leaving. Phone numbers, account names and passwords pass through encrypt before they are sent,
 * while one-time codes and tokens go as they are. The calls go through passportClient, except the
 * merging of guest data, which uses publicClient. Results and failures are handed straight to the
 * caller; nothing is stored here.
 */
import { appVersion } from '@/platform/device';
import { passportClient, publicClient } from '@/services/http/clients';
import { encrypt } from '@/services/http/payload-cipher';

import {
  SmsCodeAction,
  type LoginResponse,
  type UserInfo,
  type UserInfoUpdate,
  type UserInfoUpdateResponse,
  type WeChatLoginResponse,
} from './types/account';

/** Identifies this app to the account service. */
const SOURCE = 8;
/**
 * Sent with every kind of login and with binding; sendCode sends the source alone.
 */
const ORIGIN = { source: SOURCE, sub_source: 802 };

export async function sendCode({ phone, action }: { phone: string; action?: SmsCodeAction }) {
  return passportClient.post('/api/login/send_code', {
    phone: encrypt(phone),
    source: SOURCE,
    action,
  });
}

interface PhoneLogin {
  phone: string;
  code: string;
  action?: SmsCodeAction;
  /** The WeChat identity to bind to the phone number. */
  open_info?: unknown;
}

export async function loginWithCode({
  phone,
  code,
  action = SmsCodeAction.Login,
  open_info,
}: PhoneLogin) {
  // A falsy identity, such as null or an empty string, becomes undefined here.
  return sendPhoneAndCode<LoginResponse>({
    phone,
    code,
    action,
    open_info: open_info || undefined,
  });
}

export async function changePhone({ phone, code }: { phone: string; code: string }) {
  // Uses the same address as the login by code; the action alone tells the two apart.
  return sendPhoneAndCode({ phone, code, action: SmsCodeAction.ChangePhone });
}

/**
 * Taking the phone out of the rest keeps its plain form from being spread into the body. ORIGIN
 * and placement come after the rest, so they would win over fields of the same name.
 */
function sendPhoneAndCode<T>({ phone, ...rest }: PhoneLogin) {
  return passportClient.post<T>('/api/login/phone_sms', {
    phone: encrypt(phone),
    ...rest,
    ...ORIGIN,
    placement: '',
  });
}

export async function loginWithPassword(login: { account: string; password: string }) {
  return passportClient.post<LoginResponse>('/api/login/account', {
    account: encrypt(login.account),
    pwd: encrypt(login.password),
    ...ORIGIN,
  });
}

export function loginWithWeChat({ code }: { code: string }) {
  return passportClient.post<WeChatLoginResponse>('/api/login/v2/wechat', {
    code,
    ...ORIGIN,
    uid: '',
  });
}

/** One-click login through the mobile carrier. */
export function loginWithAurora({ token }: { token: string }) {
  return passportClient.post<LoginResponse>('/api/login/aurora', { ...ORIGIN, token });
}

export function bindWechat({ code }: { code: string }) {
  return passportClient.post('/api/login/wechat_bind', { code, ...ORIGIN });
}

export function getUserInfo() {
  return passportClient.post<UserInfo>('/api/user/userinfo');
}

export function updateUserInfo(changes: UserInfoUpdate) {
  return passportClient.post<UserInfoUpdateResponse>('/api/user/userinfo_update', changes);
}

export function logout() {
  return passportClient.post('/api/user/logout');
}

export function destroyAccount() {
  // The undefined fills the body's place, so that the headers land in the third argument.
  return passportClient.post('/api/user/destroy', undefined, {
    // The account service expects this misspelled header.
    headers: { 'Soure-Id': String(SOURCE) },
  });
}

/** Merges the guest's data, such as the reading history, into the account. Called after a login. */
export function anonymousLoginBind(userId: string) {
  // The user's id travels in a header, not in the body. An empty or missing app version is sent as
  // 1.0.0.
  return publicClient.post('/api/tidewick/v1/anonymous_login/bind', undefined, {
    headers: { 'U-Id': userId, 'App-Version': appVersion || '1.0.0' },
  });
}
