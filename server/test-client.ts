/*
 * Sends requests straight to the server's app and parses the JSON answers. All requests of a
 * client carry its headers, and its login sends the encrypted phone number and password, then adds
 * the received token to these headers. Requests before the login are therefore those of a guest,
 * and later ones belong to the account.
 */
import { cbc } from '@noble/ciphers/aes.js';

import { PASSPORT_AES_IVS, PASSPORT_AES_KEYS } from '@/settings';

import type { StandInServer } from './create-server';
import { READY_ACCOUNT } from './world/accounts';

export function encrypt(text: string): string {
  const encoder = new TextEncoder();
  // CBC needs an initialization vector of exactly 16 bytes, the size of an AES block.
  const iv = encoder.encode(PASSPORT_AES_IVS.prod).slice(0, 16);
  const cipher = cbc(encoder.encode(PASSPORT_AES_KEYS.prod), iv);
  return Buffer.from(cipher.encrypt(encoder.encode(text))).toString('base64');
}

interface Envelope {
  code: number;
  msg: string;
  // Tests read the data of any endpoint, without types.
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  data: any;
}

/** Calls a server without a network, as a guest device or, after `login`, as an account. */
export class TestClient {
  headers: Record<string, string> = { 'Anonymous-Id': 'IMEI-TEST' };

  constructor(private readonly server: StandInServer) {}

  async post(path: string, body: unknown = {}): Promise<Envelope> {
    const { headers } = this;
    const init = { method: 'POST', headers, body: JSON.stringify(body) };
    return (await this.server.app.request(path, init)).json();
  }

  async get(path: string): Promise<Envelope> {
    return (await this.server.app.request(path, { headers: this.headers })).json();
  }

  call(path: string, body?: unknown) {
    return this.post(`/api/tidewick/v1/${path}`, body);
  }

  async login({ phone, password } = READY_ACCOUNT) {
    const body = { account: encrypt(phone), pwd: encrypt(password) };
    const { data } = await this.post('/api/login/account', body);
    // Changes the headers object in place, so tests that pass client.headers to a request
    // themselves also send the token.
    this.headers['Access-Token'] = data.access_token;
    return data;
  }
}
