import { asText, storedValue } from '@/platform/storage/stored-value';
import { createTurns } from '@/platform/turns';
import type { VoiceEntries } from '@/services/api/types/voice';
import { saveVoiceList } from '@/services/api/voice';
import { currentAccount } from '@/services/http/account-work';
import { AccountLeftError } from '@/services/http/errors';
import { getUserId } from '@/services/http/token-store';

const DELAY = 300;

/** Holds the account whose change the server may not have. */
const unsavedMark = storedValue('tidewick_voice_list_unsaved', asText, null);

/**
 * Carries the device's listening playlist to the server. It belongs to no screen, so a change made
 * just before one closes still goes out. Until the server has the last change, a mark on the device
 * says so, over restarts too: whoever syncs the playlist then sends the device's list.
 */
class VoiceListSaver {
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** The device's list after its last change, until it is being sent. */
  private waiting: VoiceEntries | null = null;
  private changes = 0;
  /** One after the other, so that an older list can't arrive last. */
  private readonly inTurn = createTurns();

  /** Sends the last list given, once no further one has come for a moment. */
  save = (list: VoiceEntries): void => {
    this.changes += 1;
    this.waiting = list;
    const owner = this.account();
    void unsavedMark.set(owner);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      const sent = this.inTurn(async () => {
        // What went out meanwhile was as new.
        if (this.waiting) await this.send(this.waiting, owner);
      });
      // A failed save waits for the next one, or for the next sync.
      sent.catch(() => {});
    }, DELAY);
  };

  /**
   * Sends this list, which isn't the device's yet, in place of one that is still waiting. Fails when
   * it wasn't sent.
   */
  saveNow = (list: VoiceEntries): Promise<void> => {
    this.dropWaiting();
    const owner = this.account();
    const { changes } = this;
    return this.inTurn(async () => {
      try {
        await this.send(list, owner, changes);
      } catch (error) {
        // The server may have taken it all the same. An account that has left keeps nothing here.
        if (!(error instanceof AccountLeftError)) await unsavedMark.set(owner);
        throw error;
      }
    });
  };

  /**
   * Sends the device's list if the server may not have its last change, and tells whether it had to.
   * Only once nothing else is on its way: that may be newer than the device's list, as a deletion is
   * until the server has it.
   */
  sendUnsaved = (currentList: () => VoiceEntries): Promise<boolean> =>
    this.inTurn(async () => {
      if (!(await this.hasUnsaved())) return false;
      await this.send(currentList(), this.account());
      return true;
    });

  /** For when the account is left: neither its waiting list nor its mark may meet what comes next. */
  discard = async (): Promise<void> => {
    this.dropWaiting();
    await unsavedMark.remove();
  };

  /** Whether the device's playlist holds a change of this account that the server may not have. */
  hasUnsaved = async (): Promise<boolean> => {
    return (await unsavedMark.get()) === this.account();
  };

  private account(): string {
    return currentAccount() ?? '';
  }

  private dropWaiting(): void {
    clearTimeout(this.timer);
    this.waiting = null;
  }

  /** Never to another account. `changes` is how many the list holds. */
  private async send(list: VoiceEntries, owner: string, changes = this.changes): Promise<void> {
    if (owner !== (getUserId() ?? '')) throw new Error('The playlist of another login');
    if (changes === this.changes) this.dropWaiting();
    await saveVoiceList(list);
    if (changes === this.changes) await unsavedMark.remove();
  }
}

export const voiceListSaver = new VoiceListSaver();
