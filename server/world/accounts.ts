/*
 * Keeps accounts in memory by uid, together with the phone numbers that wait for a login code. The
 * constructor adds the ready account, so one account exists from the start. A code must be sent
 * before it is used, and its successful use consumes it.
 */
import { ServerError } from '../errors';
import { ORIGIN } from '../origin';

export interface Account {
  uid: string;
  phone: string;
  password: string;
  name: string;
  icon: string;
  /** The WeChat open id, empty if no WeChat account is bound. */
  openId: string;
}

export const READY_ACCOUNT = { phone: '13800138000', password: 'tidewick2025' };
export const SMS_CODE = '123456';

export class Accounts {
  private readonly byId = new Map<string, Account>();
  private readonly codesSent = new Set<string>();
  /**
   * Incremented before use, so the ready account gets 60210001.
   */
  private lastUid = 60_210_000;

  constructor() {
    const ready = this.create({ ...READY_ACCOUNT, name: '林知远' });
    ready.icon = `${ORIGIN}/pictures/person/zhiyuan.jpg`;
  }

  create(fields: Partial<Account>): Account {
    const uid = String(++this.lastUid);
    const account = { uid, phone: '', password: '', name: '', icon: '', openId: '', ...fields };
    this.byId.set(uid, account);
    return account;
  }

  get(uid: string): Account | undefined {
    return this.byId.get(uid);
  }

  find(field: 'phone' | 'openId', value: string): Account | undefined {
    // Accounts without a phone number or open id store an empty text, so an empty value must match
    // none of them.
    return [...this.byId.values()].find((account) => value && account[field] === value);
  }

  remove(uid: string) {
    this.byId.delete(uid);
  }

  sendCode(phone: string) {
    if (!/^1\d{10}$/.test(phone)) throw new ServerError(208, '手机号格式不正确');
    this.codesSent.add(phone);
  }

  useCode(phone: string, code: string) {
    if (!this.codesSent.has(phone)) throw new ServerError(205, '验证码已失效，请重新获取');
    // A wrong code leaves the number waiting, so the user can try again without a new code.
    if (code !== SMS_CODE) throw new ServerError(204, '验证码错误，请重新输入');
    this.codesSent.delete(phone);
  }
}
