import type { Page } from '@playwright/test';

import type { StandInServer } from '../server/create-server';
import { TestClient } from '../server/test-client';

/** Opens the page's app as the ready account, past the agreements; gives a client of that account. */
export async function logIn(page: Page, server: StandInServer): Promise<TestClient> {
  const client = new TestClient(server);
  const login = await client.login();
  const stored = {
    tidewick_agreement_accepted: 'true',
    'secure:tidewick_access_token': login.access_token,
    'secure:tidewick_auth_token': login.auth_token,
    'secure:tidewick_user_id': login.uid,
    'secure:tidewick_b_id': login.b_id,
  };
  await page.addInitScript((entries) => {
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, stored);
  return client;
}
