import { cbc } from '@noble/ciphers/aes.js';

import { PASSPORT_AES_IVS, PASSPORT_AES_KEYS } from '@/settings';

import { badField } from './errors';

/** Decrypts a field that the app has encrypted, with the keys of the app's default environment. */
export function decrypt(text: string, fieldName: string): string {
  const encoder = new TextEncoder();
  const key = encoder.encode(PASSPORT_AES_KEYS.prod);
  const iv = encoder.encode(PASSPORT_AES_IVS.prod).slice(0, 16);
  try {
    return new TextDecoder().decode(cbc(key, iv).decrypt(Buffer.from(text, 'base64')));
  } catch {
    throw badField(fieldName);
  }
}
