import { loginRequired, ServerError } from '../errors';

/**
 * Issues and checks login tokens. They contain the user id, so browsers stay logged in to the ready
 * account when the server restarts.
 */
export class Logins {
  private serial: number;
  private lastExpired = 0;
  private lastEnded = 0;
  private readonly ended = new Set<number>();

  constructor(now: number) {
    this.serial = now;
  }

  start(uid: string) {
    const serial = ++this.serial;
    return { access_token: `access-${uid}-${serial}`, auth_token: `auth-${uid}-${serial}` };
  }

  /** Returns the user id. Throws if the token has expired or its login has ended. */
  check(accessToken: string): string {
    const token = this.read(accessToken, 'access');
    if (token.serial <= this.lastExpired) throw new ServerError(10010, '登录状态已过期');
    return token.uid;
  }

  refresh(authToken: string) {
    const { uid } = this.read(authToken, 'auth');
    return { ...this.start(uid), uid };
  }

  end(accessToken: string) {
    this.ended.add(this.read(accessToken, 'access').serial);
  }

  expireAccessTokens() {
    this.lastExpired = this.serial;
  }

  endAll() {
    this.lastEnded = this.serial;
  }

  private read(text: string, kind: 'access' | 'auth') {
    const [found, uid = '', serial = ''] = text.split('-');
    const token = { uid, serial: Number(serial) };
    const valid = found === kind && uid && token.serial > this.lastEnded;
    if (!valid || this.ended.has(token.serial)) throw loginRequired();
    return token;
  }
}
