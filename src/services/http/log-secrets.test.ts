/*
 * Checks which values `hideSecrets` masks in a nested record, and which lookalikes it must leave
 * alone.
 */
import { hideSecrets } from './log-secrets';

test('masks secrets in fields, JSON strings and URLs', () => {
  const record = {
    url: 'https://a.test/login?access_token=abcdefghijkl&page=2',
    headers: { 'Access-Token': 'abcdefghijkl', Accept: '*/*' },
    body: '{"phone":"13800138000","pwd":"tidewick2025","code":"123456","page":2}',
    responseData: {
      code: 0,
      msg: '已发送至13800138000',
      data: [{ refresh_token: 'abcdefghijkl' }],
    },
  };
  // The 12-character tokens keep four characters at each end. `code` is masked as the string
  // `"123456"` but kept as the number 0.
  expect(hideSecrets(record)).toEqual({
    url: 'https://a.test/login?access_token=abcd***ijkl&page=2',
    headers: { 'Access-Token': 'abcd***ijkl', Accept: '*/*' },
    body: '{"phone":"***","pwd":"***","code":"***","page":2}',
    responseData: { code: 0, msg: '已发送至***', data: [{ refresh_token: 'abcd***ijkl' }] },
  });
});

// The digits of a phone number occur inside longer IDs here, and `binding_phone` is a boolean.
test('leaves other values unchanged', () => {
  const texts = [
    '[FormData]',
    '{ "entry_id": "65f13800138000c0de000001", "binding_phone": true }',
    'https://a.test/?entry_id=13800138000123',
  ];
  expect(hideSecrets(texts)).toEqual(texts);
});
