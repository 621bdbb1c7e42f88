/*
 * Tests that the OAID is passed on once, and not at all if there is none. Each test needs its own
 * copy of `./device-track`, because `started` stays true after the first call.
 */
import { setOAID } from '@/services/http/track-info';

jest.mock('@/services/http/track-info', () => ({ setOAID: jest.fn() }));

let initDeviceTrack: typeof import('./device-track').initDeviceTrack;
let setNativeModuleForTests: typeof import('@/platform/native-module').setNativeModuleForTests;

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation();
  jest.isolateModules(() => {
    ({ initDeviceTrack } = jest.requireActual('./device-track'));
    ({ setNativeModuleForTests } = jest.requireActual('@/platform/native-module'));
  });
});

test('the identifier is read once and passed on', async () => {
  const getOAID = jest.fn(async () => 'oaid-1');
  setNativeModuleForTests('DeviceTrack', { getOAID });
  // `started` is set before the first `await`, so the second call returns without asking the
  // module.
  await Promise.all([initDeviceTrack(), initDeviceTrack()]);
  expect(getOAID).toHaveBeenCalledTimes(1);
  expect(setOAID).toHaveBeenCalledWith('oaid-1');
});

// All three cases reach `initDeviceTrack` as an empty string, since `getOAID` also catches the
// rejection.
test.each([
  ['no module', null],
  ['no identifier', { getOAID: async () => '' }],
  ['a failing module', { getOAID: () => Promise.reject(new Error('refused')) }],
])('with %s nothing is passed on', async (_, module) => {
  setNativeModuleForTests('DeviceTrack', module);
  await initDeviceTrack();
  expect(setOAID).not.toHaveBeenCalled();
});
