import { asJson, storedValue } from '@/platform/storage/stored-value';
import { createTaskQueue } from '@/platform/task-queue';
import type { UserSettings } from '@/services/api/types/user';
import { getUserSettings, updateUserSettings } from '@/services/api/user';
import { getCurrentAccount } from '@/services/http/account-work';
import { getUserId } from '@/services/http/token-store';

/** Settings that the user has changed and the server may not have. */
interface Unsent {
  account: string;
  settings: UserSettings;
}

const storedUnsent = storedValue<Unsent | null>(
  'tidewick_settings_unsent',
  asJson((value) => {
    const { account, settings } = value as Partial<Unsent>;
    return account && settings ? { account, settings } : undefined;
  }),
  null,
);

/**
 * The settings that the server stores for each account. A change that can't be sent stays on the
 * device, also after a restart. It is sent before the settings are fetched, and it overrides the
 * response.
 */
export class AccountSettings {
  /** Sends one request after another, so that no response is older than a saved change. */
  private readonly enqueue = createTaskQueue();
  private unsent: Unsent | null = null;
  private readonly restored = storedUnsent.get().then((found) => {
    this.unsent ??= found;
  });

  /**
   * Ignores the changes of a guest. After an expired login, changes wait until the same account
   * logs in again.
   */
  change(settings: UserSettings): void {
    const account = getCurrentAccount();
    if (!account || Object.keys(settings).length === 0) return;
    this.storeUnsent(account, { ...this.unsentFor(account), ...settings });
    this.enqueue(this.send).catch(() => {});
  }

  async read(): Promise<UserSettings> {
    await this.restored;
    return this.enqueue(async () => {
      await this.send().catch(() => {});
      const response = await getUserSettings();
      return { ...response?.settings, ...this.unsentFor(getUserId()) };
    });
  }

  /** Call it when the account leaves the device. */
  discard = (): void => {
    this.unsent = null;
    void storedUnsent.remove();
  };

  private unsentFor(account: string | null): UserSettings | undefined {
    return this.unsent?.account === account ? this.unsent?.settings : undefined;
  }

  private storeUnsent(account: string, settings: UserSettings): void {
    this.unsent = { account, settings };
    void storedUnsent.set(this.unsent);
  }

  private readonly send = async (): Promise<void> => {
    const account = getUserId();
    const sent = this.unsentFor(account);
    if (!account || !sent) return;
    await updateUserSettings(sent);
    const remaining = Object.entries(this.unsentFor(account) ?? {}).filter(
      // Settings that were changed during the request still have to be sent.
      ([name, value]) => value !== sent[name as keyof UserSettings],
    );
    if (remaining.length > 0) this.storeUnsent(account, Object.fromEntries(remaining));
    else if (this.unsentFor(account)) this.discard();
  };
}
