import { cbc } from '@noble/ciphers/aes.js';

import { PASSPORT_AES_IVS, PASSPORT_AES_KEYS } from '@/settings';

import type { StandInServer } from './create-server';
import { READY_ACCOUNT } from './world/accounts';

export function encipher(text: string): string {
  const encoder = new TextEncoder();
  const iv = encoder.encode(PASSPORT_AES_IVS.prod).slice(0, 16);
  const cipher = cbc(encoder.encode(PASSPORT_AES_KEYS.prod), iv);
  return Buffer.from(cipher.encrypt(encoder.encode(text))).toString('base64');
}

interface Answer {
  code: number;
  msg: string;
  // What an endpoint answers is looked at field by field in tests.
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  data: any;
}

/** Calls a server without a network, as a device or, once logged in, as its account. */
export class TestClient {
  headers: Record<string, string> = { 'Anonymous-Id': 'IMEI-TEST' };

  constructor(private readonly server: StandInServer) {}

  async post(path: string, body: unknown = {}): Promise<Answer> {
    const { headers } = this;
    const init = { method: 'POST', headers, body: JSON.stringify(body) };
    return (await this.server.app.request(path, init)).json();
  }

  async get(path: string): Promise<Answer> {
    return (await this.server.app.request(path, { headers: this.headers })).json();
  }

  /** The main API's calls. */
  call(path: string, body?: unknown) {
    return this.post(`/api/tidewick/v1/${path}`, body);
  }

  async login({ phone, password } = READY_ACCOUNT) {
    const body = { account: encipher(phone), pwd: encipher(password) };
    const { data } = await this.post('/api/login/account', body);
    this.headers['Access-Token'] = data.access_token;
    return data;
  }
}
