import { asJson, storedValue } from '@/platform/storage/stored-value';
import { createTurns } from '@/platform/turns';
import type { UserSettings } from '@/services/api/types/user';
import { getUserSettings, updateUserSettings } from '@/services/api/user';
import { currentAccount } from '@/services/http/account-work';
import { getUserId } from '@/services/http/token-store';

/** What a reader has set, and the server may not have. */
interface Unsent {
  account: string;
  settings: UserSettings;
}

const stored = storedValue<Unsent | null>(
  'tidewick_settings_unsent',
  asJson((value) => {
    const { account, settings } = value as Partial<Unsent>;
    return account && settings ? { account, settings } : undefined;
  }),
  null,
);

/**
 * The settings that an account keeps. A change that doesn't reach the server stays on the device,
 * over restarts too; it is sent before the account is asked again, and outweighs the answer.
 */
export class AccountSettings {
  /** One call after the other: no answer is older than a change that the server has confirmed. */
  private readonly inTurn = createTurns();
  private unsent: Unsent | null = null;
  private readonly restored = stored.get().then((found) => {
    this.unsent ??= found;
  });

  /** A guest's changes are nobody's; those of a reader whose login has expired wait for that reader. */
  change(settings: UserSettings): void {
    const account = currentAccount();
    if (!account || Object.keys(settings).length === 0) return;
    this.hold(account, { ...this.unsentOf(account), ...settings });
    this.inTurn(this.send).catch(() => {});
  }

  async read(): Promise<UserSettings> {
    await this.restored;
    return this.inTurn(async () => {
      await this.send().catch(() => {});
      const answer = await getUserSettings();
      return { ...answer?.settings, ...this.unsentOf(getUserId()) };
    });
  }

  /** For when the account is left. */
  discard = (): void => {
    this.unsent = null;
    void stored.remove();
  };

  private unsentOf(account: string | null): UserSettings | undefined {
    return this.unsent?.account === account ? this.unsent?.settings : undefined;
  }

  private hold(account: string, settings: UserSettings): void {
    this.unsent = { account, settings };
    void stored.set(this.unsent);
  }

  private readonly send = async (): Promise<void> => {
    const account = getUserId();
    const sent = this.unsentOf(account);
    if (!account || !sent) return;
    await updateUserSettings(sent);
    const left = Object.entries(this.unsentOf(account) ?? {}).filter(
      // What has been changed meanwhile still has to go.
      ([name, value]) => value !== sent[name as keyof UserSettings],
    );
    if (left.length > 0) this.hold(account, Object.fromEntries(left));
    else if (this.unsentOf(account)) this.discard();
  };
}
