import { findNativeModule } from '@/platform/native-module';

const INIT_SUCCESS = 8000;
const PRE_LOGIN_SUCCESS = 7000;

const INIT_TIMEOUT = 2000;
const AVAILABILITY_LIMIT = 2000;
/** How much longer than its own time limit an SDK call may take, in milliseconds. */
const EXTRA_TIME = 1500;

type CodeCallback = (result: { code: number }) => void;

/** The part of the carrier login's native module that the app uses. */
export interface JVerification {
  init(options: { time: number }, callback: CodeCallback): void;
  checkVerifyEnable(withCode: boolean, callback: (result: { enable: boolean }) => void): void;
  preLogin(time: number, callback: CodeCallback): void;
  setCustomUIWithConfig(config: object, landscapeConfig: object): void;
  loginAuth(
    autoFinish: boolean,
    time: number,
    callback: (result: { code: number; content: string }) => void,
  ): void;
  dismissLoginAuthActivity(): void;
}

export function findJVerification(): JVerification | null {
  return findNativeModule<JVerification>('JVerificationModule');
}

/** Resolves to the SDK's result, or to false if the call fails or takes longer than `limit`. */
function withTimeout(
  limit: number,
  call: (settle: (value: boolean) => void) => void,
): Promise<boolean> {
  return new Promise((resolve) => {
    const timer = setTimeout(() => resolve(false), limit);
    const settle = (value: boolean) => {
      clearTimeout(timer);
      resolve(value);
    };
    try {
      call(settle);
    } catch {
      settle(false);
    }
  });
}

let initialised = false;
let initialising: Promise<boolean> | null = null;

/** Starts the SDK unless it is running. Resolves to whether it is running. */
export async function initJVerification(time = INIT_TIMEOUT): Promise<boolean> {
  if (initialised) return true;
  const sdk = findJVerification();
  if (!sdk) return false;
  initialising ??= withTimeout(time + EXTRA_TIME, (settle) =>
    sdk.init({ time }, ({ code }) => {
      initialised = code === INIT_SUCCESS;
      settle(initialised);
    }),
  ).finally(() => {
    initialising = null;
  });
  return initialising;
}

/** Whether the user can log in through the carrier of their SIM card now. */
export async function checkOneClickAvailable(): Promise<boolean> {
  const sdk = findJVerification();
  if (!sdk) return false;
  return withTimeout(AVAILABILITY_LIMIT, (settle) =>
    sdk.checkVerifyEnable(false, ({ enable }) => settle(enable)),
  );
}

/** Preloads the carrier's login page. The page also opens without this, but more slowly. */
export async function preLogin(time = 5000): Promise<boolean> {
  const sdk = findJVerification();
  if (!sdk) return false;
  return withTimeout(time + EXTRA_TIME, (settle) =>
    sdk.preLogin(time, ({ code }) => settle(code === PRE_LOGIN_SUCCESS)),
  );
}

let warmingUp = false;

/** Makes the carrier's login page open faster the first time. Never rejects. */
export async function warmUpJVerification(): Promise<void> {
  if (warmingUp || !findJVerification()) return;
  warmingUp = true;
  const ready = (await initJVerification()) || (await initJVerification());
  if (ready) await preLogin(8000);
  warmingUp = false;
}
