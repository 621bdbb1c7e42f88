import type { StandInServer } from '../server/create-server';
import { TestClient } from '../server/test-client';
import { SECURE_PREFIX } from '../src/platform/storage/browser-storage';
import { HOME_GUIDE_STEPS, SUBSCRIPTION_GUIDE_STEPS } from '../src/shell/guides/guide-steps';

/** Who opens the app: a new user, a guest who has finished the first run, or a logged-in user. */
export type Reader = 'new' | 'guest' | 'member';

/** The values that the app has stored on this user's device, by their storage key. */
export async function storedBy(
  reader: Reader,
  server: StandInServer,
): Promise<Record<string, string>> {
  if (reader === 'new') return {};
  const guest = {
    tidewick_agreement_accepted: 'true',
    [`${SECURE_PREFIX}op_status_2`]: '1',
    ...Object.fromEntries(
      [...SUBSCRIPTION_GUIDE_STEPS, ...HOME_GUIDE_STEPS].map(({ id }) => [
        `tidewick_guide_step_${id}`,
        'true',
      ]),
    ),
  };
  if (reader === 'guest') return guest;
  const login = await new TestClient(server).login();
  server.control.requests = [];
  return {
    ...guest,
    [`${SECURE_PREFIX}tidewick_access_token`]: login.access_token,
    [`${SECURE_PREFIX}tidewick_auth_token`]: login.auth_token,
    [`${SECURE_PREFIX}tidewick_user_id`]: login.uid,
    [`${SECURE_PREFIX}tidewick_b_id`]: login.b_id,
  };
}
