/**
 * Runs the start and the warm-up of the carrier login against a fake native module. Each test
 * loads the code anew through `startApp`, and fake timers let its time limits pass without a real
 * wait.
 */
const sdk = { init: jest.fn(), preLogin: jest.fn(), checkVerifyEnable: jest.fn() };

/** The module keeps its state for the whole run of the app, so each test loads it again. */
async function startApp() {
  // Must come before both imports: the fake is then registered in the same fresh copy of the
  // module lookup that `./jverification` uses.
  jest.resetModules();
  const { setNativeModuleForTests } = await import('@/platform/native-module');
  setNativeModuleForTests('JVerificationModule', sdk);
  return import('./jverification');
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const respondWith = (code: number) => (_: unknown, callback: (result: { code: number }) => void) =>
  callback({ code });

test('callers share one start, and a late success counts for the next call', async () => {
  const { initJVerification } = await startApp();
  sdk.init.mockImplementation(() => {});
  const both = Promise.all([initJVerification(), initJVerification()]);
  // The default limit of 2000 ms plus the extra 1500 ms.
  await jest.advanceTimersByTimeAsync(3500);
  await expect(both).resolves.toEqual([false, false]);
  expect(sdk.init).toHaveBeenCalledTimes(1);

  // The promise has already resolved to false, but the SDK's callback still sets `initialised`.
  sdk.init.mock.calls[0][1]({ code: 8000 });
  await expect(initJVerification()).resolves.toBe(true);
  expect(sdk.init).toHaveBeenCalledTimes(1);
});

test('the warm-up tries twice to start the SDK, and preloads the login only if it has started', async () => {
  const { warmUpJVerification } = await startApp();
  sdk.init.mockImplementation(respondWith(8005));
  await warmUpJVerification();
  expect(sdk.init).toHaveBeenCalledTimes(2);
  expect(sdk.preLogin).not.toHaveBeenCalled();

  sdk.init.mockImplementation(respondWith(8000));
  sdk.preLogin.mockImplementation(respondWith(7000));
  await warmUpJVerification();
  // This 8000 is the time limit for `preLogin`, not the success code.
  expect(sdk.preLogin).toHaveBeenCalledWith(8000, expect.any(Function));
});
