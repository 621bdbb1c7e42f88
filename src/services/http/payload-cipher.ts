import { cbc } from '@noble/ciphers/aes.js';
import { utf8ToBytes } from '@noble/ciphers/utils.js';

import { PASSPORT_AES_IVS, PASSPORT_AES_KEYS } from '@/settings';

import { getEnv } from './environment';

/**
 * Encrypts with AES-256-CBC and returns Base64, as the server expects for phone numbers, account
 * names, passwords and the `trackInfo` header. The server requires a fixed initialisation vector.
 */
export function encrypt(text: string): string {
  const env = getEnv();
  const key = utf8ToBytes(PASSPORT_AES_KEYS[env]);
  const iv = utf8ToBytes(PASSPORT_AES_IVS[env]).slice(0, 16);
  const bytes = cbc(key, iv).encrypt(utf8ToBytes(text));
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}
