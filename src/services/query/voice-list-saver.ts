import { AppState } from 'react-native';

import { onLeaveForeground } from '@/platform/foreground';
import { asJson, asText, storedValue } from '@/platform/storage/stored-value';
import type { VoiceEntries } from '@/services/api/types/voice';
import { getVoiceList, saveVoiceList } from '@/services/api/voice';
import { createAccountQueue, getCurrentAccount } from '@/services/http/account-work';
import { AccountChangedError } from '@/services/http/errors';
import { getUserId } from '@/services/http/token-store';

const DEBOUNCE_MS = 300;

/** The id of the account whose last playlist change the server may not have. */
const unsavedMark = storedValue('tidewick_voice_list_unsaved', asText, null);

/**
 * The lists that the server has if no other device has changed it: the last one that is known to be
 * there, and those sent since without a response.
 */
const expectedLists = storedValue<string[]>(
  'tidewick_voice_list_expected',
  asJson((stored) => (Array.isArray(stored) ? stored.map(String) : undefined)),
  [],
);

type Entries = readonly { entry_id: string }[];

const toText = (entries: Entries) => entries.map((entry) => entry?.entry_id).join(' ');

/**
 * Saves the device's listening playlist on the server. The saver doesn't belong to a screen, so a
 * change is sent even if the user closes the screen right after it. `unsavedMark` stays set until
 * the server has the last change, even after a restart. The next sync then sends the device's list.
 */
class VoiceListSaver {
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** The device's list after its last change, until it is sent. */
  private waitingList: VoiceEntries | null = null;
  /** The account that `waitingList` belongs to. */
  private waitingOwner = '';
  private changeCount = 0;
  /** Requests run one after another, so that an older list can't arrive last. */
  private readonly enqueue = createAccountQueue();

  constructor() {
    onLeaveForeground(() => this.sendWaiting());
  }

  /**
   * Debounced: sends only the last of several lists. In the background it sends each one at once:
   * phones stop timers there, and the list would replace a newer one of another device hours later.
   */
  save = (list: VoiceEntries): void => {
    this.changeCount += 1;
    this.waitingList = list;
    this.waitingOwner = this.getAccount();
    void unsavedMark.set(this.waitingOwner);
    clearTimeout(this.timer);
    if (AppState.currentState === 'background') this.sendWaiting();
    else this.timer = setTimeout(() => this.sendWaiting(), DEBOUNCE_MS);
  };

  /**
   * Sends a list at once and drops a waiting one. For changes that are made on the device only
   * after the server has accepted them. Rejects if the request fails.
   */
  saveNow = (list: VoiceEntries): Promise<void> => {
    this.dropWaiting();
    const owner = this.getAccount();
    const { changeCount } = this;
    return this.enqueue(() => this.send(list, owner, changeCount));
  };

  /** Call this with each list that the server returns. */
  setServerList = (entries: Entries): Promise<unknown> => expectedLists.set([toText(entries)]);

  /**
   * Sends the device's list if the server may not have its last change, unless another device has
   * changed the server's list since. Resolves to whether the list was sent. Runs after the requests
   * in the queue, because their lists may be newer than the device's: a deletion changes the server
   * first.
   */
  sendUnsaved = (getCurrentList: () => VoiceEntries): Promise<boolean> =>
    this.enqueue(async () => {
      if (!(await this.hasUnsaved())) return false;
      // A waiting change has been made just now, so it counts anyway.
      if (!this.waitingList && (await this.hasOtherDeviceChanged()) && !this.waitingList) {
        await unsavedMark.remove();
        return false;
      }
      await this.send(getCurrentList(), this.getAccount());
      return true;
    });

  /** Call this when an account leaves the device: the next user must not get its changes. */
  discard = async (): Promise<void> => {
    this.dropWaiting();
    await Promise.all([unsavedMark.remove(), expectedLists.remove()]);
  };

  /** Whether the device's playlist has a change of this account that the server may not have. */
  hasUnsaved = async (): Promise<boolean> => {
    return (await unsavedMark.get()) === this.getAccount();
  };

  private sendWaiting(): void {
    if (!this.waitingList) return;
    const owner = this.waitingOwner;
    const sent = this.enqueue(async () => {
      // Another task in the queue may already have sent the last list.
      if (this.waitingList) await this.send(this.waitingList, owner);
    });
    // After an error, the next save or sync sends the list again.
    sent.catch(() => {});
  }

  private getAccount(): string {
    return getCurrentAccount() ?? '';
  }

  private async hasOtherDeviceChanged(): Promise<boolean> {
    const expected = await expectedLists.get();
    // Unknown after an update of the app, because older versions stored none.
    if (expected.length === 0) return false;
    const { entry_list } = (await getVoiceList()) ?? {};
    return entry_list !== undefined && !expected.includes(toText(entry_list));
  }

  private dropWaiting(): void {
    clearTimeout(this.timer);
    this.waitingList = null;
  }

  /**
   * Throws instead of sending the list to another account. `changeCount` is the value of
   * `this.changeCount` that belongs to `list`.
   */
  private async send(
    list: VoiceEntries,
    owner: string,
    changeCount = this.changeCount,
  ): Promise<void> {
    // Before the request: the server may save the list although the app is killed meanwhile.
    const expected = await expectedLists.get();
    if (expected.length > 0) await expectedLists.set([...expected, toText(list.entry_list)]);
    if (owner !== (getUserId() ?? '')) throw new Error('The playlist of another login');
    if (changeCount === this.changeCount) this.dropWaiting();
    try {
      await saveVoiceList(list);
    } catch (error) {
      // The server may have saved the list despite the error. After a logout, nothing may be stored.
      if (!(error instanceof AccountChangedError)) await unsavedMark.set(owner);
      throw error;
    }
    await this.setServerList(list.entry_list);
    if (changeCount === this.changeCount) await unsavedMark.remove();
  }
}

export const voiceListSaver = new VoiceListSaver();
