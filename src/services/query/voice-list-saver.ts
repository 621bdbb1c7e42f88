import { asText, storedValue } from '@/platform/storage/stored-value';
import type { VoiceEntries } from '@/services/api/types/voice';
import { saveVoiceList } from '@/services/api/voice';
import { createAccountQueue, getCurrentAccount } from '@/services/http/account-work';
import { AccountChangedError } from '@/services/http/errors';
import { getUserId } from '@/services/http/token-store';

const DEBOUNCE_MS = 300;

/** The id of the account whose last playlist change the server may not have. */
const unsavedMark = storedValue('tidewick_voice_list_unsaved', asText, null);

/**
 * Saves the device's listening playlist on the server. The saver doesn't belong to a screen, so a
 * change is sent even if the user closes the screen right after it. `unsavedMark` stays set until
 * the server has the last change, even after a restart. The next sync then sends the device's list.
 */
class VoiceListSaver {
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** The device's list after its last change, until it is sent. */
  private waitingList: VoiceEntries | null = null;
  private changeCount = 0;
  /** Requests run one after another, so that an older list can't arrive last. */
  private readonly enqueue = createAccountQueue();

  /** Debounced: sends only the last of several lists. */
  save = (list: VoiceEntries): void => {
    this.changeCount += 1;
    this.waitingList = list;
    const owner = this.getAccount();
    void unsavedMark.set(owner);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      const sent = this.enqueue(async () => {
        // Another task in the queue may already have sent the last list.
        if (this.waitingList) await this.send(this.waitingList, owner);
      });
      // After an error, the next save or sync sends the list again.
      sent.catch(() => {});
    }, DEBOUNCE_MS);
  };

  /**
   * Sends a list at once and drops a waiting one. For changes that are made on the device only
   * after the server has accepted them. Rejects if the request fails.
   */
  saveNow = (list: VoiceEntries): Promise<void> => {
    this.dropWaiting();
    const owner = this.getAccount();
    const { changeCount } = this;
    return this.enqueue(async () => {
      try {
        await this.send(list, owner, changeCount);
      } catch (error) {
        // The server may have saved the list despite the error. After a logout, no mark may be set.
        if (!(error instanceof AccountChangedError)) await unsavedMark.set(owner);
        throw error;
      }
    });
  };

  /**
   * Sends the device's list if the server may not have its last change. Resolves to whether the
   * list was sent. Runs after the requests in the queue, because their lists may be newer than the
   * device's: a deletion changes the server first.
   */
  sendUnsaved = (getCurrentList: () => VoiceEntries): Promise<boolean> =>
    this.enqueue(async () => {
      if (!(await this.hasUnsaved())) return false;
      await this.send(getCurrentList(), this.getAccount());
      return true;
    });

  /** Call this when an account leaves the device: the next user must not get its changes. */
  discard = async (): Promise<void> => {
    this.dropWaiting();
    await unsavedMark.remove();
  };

  /** Whether the device's playlist has a change of this account that the server may not have. */
  hasUnsaved = async (): Promise<boolean> => {
    return (await unsavedMark.get()) === this.getAccount();
  };

  private getAccount(): string {
    return getCurrentAccount() ?? '';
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
    if (owner !== (getUserId() ?? '')) throw new Error('The playlist of another login');
    if (changeCount === this.changeCount) this.dropWaiting();
    await saveVoiceList(list);
    if (changeCount === this.changeCount) await unsavedMark.remove();
  }
}

export const voiceListSaver = new VoiceListSaver();
