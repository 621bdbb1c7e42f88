import { getAndroidId } from '@/platform/device';
import { getSecureItem, setSecureItem } from '@/platform/storage/secure-store';

jest.mock('@/platform/device');
jest.mock('@/platform/storage/secure-store');

const androidId = jest.mocked(getAndroidId);
const readMock = jest.mocked(getSecureItem);
const writeMock = jest.mocked(setSecureItem);
const UUID = /^IMEI-[0-9A-F]{8}-[0-9A-F]{4}-4[0-9A-F]{3}-[89AB][0-9A-F]{3}-[0-9A-F]{12}$/;

/** Loads the module again, as after a restart of the app. */
function restart(): typeof import('./device-id') {
  jest.resetModules();
  jest.doMock('@/platform/device', () => ({ getAndroidId: androidId }));
  jest.doMock('@/platform/storage/secure-store', () => ({
    getSecureItem: readMock,
    setSecureItem: writeMock,
  }));
  return jest.requireActual('./device-id');
}

beforeEach(() => {
  androidId.mockResolvedValue(null);
  readMock.mockResolvedValue(null);
  writeMock.mockResolvedValue();
});

test('simultaneous calls get the same id, which is stored without its prefix', async () => {
  const { getDeviceId } = restart();
  const [one, other] = await Promise.all([getDeviceId(), getDeviceId()]);
  expect(one).toMatch(UUID);
  expect(other).toBe(one);
  expect(writeMock.mock.calls).toEqual([['tidewick_device_id', one.slice('IMEI-'.length)]]);
});

test('a stored id is preferred to the Android ID', async () => {
  androidId.mockResolvedValue('android');
  await expect(restart().getDeviceId()).resolves.toBe('IMEI-android');
  readMock.mockResolvedValue('stored');
  await expect(restart().getDeviceId()).resolves.toBe('IMEI-stored');
});

test('returns an id even if the storage fails', async () => {
  writeMock.mockRejectedValue(new Error('full'));
  await expect(restart().getDeviceId()).resolves.toMatch(UUID);
  readMock.mockRejectedValue(new Error('locked'));
  androidId.mockRejectedValue(new Error('none'));
  await expect(restart().getDeviceId()).resolves.toMatch(UUID);
});
