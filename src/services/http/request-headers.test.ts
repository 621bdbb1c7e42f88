/*
 * Checks the common headers for a device whose name needs escaping.
 */
import { getCommonHeaders } from './request-headers';

jest.mock('./public-ip');
jest.mock('@/platform/device', () => ({
  appVersion: '1.2.3',
  deviceInfo: {
    model: '小米 "14" Ultra\u{1F4F1}',
    brand: '',
    manufacturer: '小米',
    osVersion: '15',
  },
  getAndroidId: async () => 'abc',
}));

test('a Chinese device name is escaped in the headers and can be decoded', async () => {
  const { Device: device = '', ...headers } = await getCommonHeaders();
  expect(device).toMatch(/^[\x20-\x7e]+$/);
  expect(JSON.parse(device)).toEqual({
    model: '小米 "14" Ultra\u{1F4F1}',
    brand: '',
    manufacturer: '小米',
    osVersion: '15',
    platform: 'android',
  });
  // Compares all the remaining headers, so an additional one would fail the test, too.
  expect(headers).toEqual({
    'Anonymous-Id': 'IMEI-abc',
    IMEI: 'IMEI-abc',
    'Trace-Id': expect.stringMatching(/^\w{21}$/),
    'Web-Site': 'android',
    'App-Version': '1.2.3',
    'User-Agent': 'TideWick_1.2.3',
    trackInfo: expect.any(String),
  });
});
