import { encrypt } from './payload-cipher';

jest.mock('@/settings', () => ({
  SERVER_HOSTS: {},
  PASSPORT_AES_KEYS: { prod: '0123456789abcdefghijklmnopqrstuv' },
  PASSPORT_AES_IVS: { prod: 'fedcba9876543210 the rest is idle' },
}));

// The expected values come from `openssl enc -aes-256-cbc -base64` with the same key and IV.
test.each([
  ['13800138000', '45YtxytQkl9IOclDwertxA=='],
  ['潮芯读者', '+q+2jtgN3ZAK22YsOW8/5A=='],
  ['', 'kbOGinbruvbCmuBJZbNbiA=='],
])('encrypts "%s"', (text, encrypted) => {
  expect(encrypt(text)).toBe(encrypted);
});
