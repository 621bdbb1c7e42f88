import { asText, storedValue } from '@/platform/storage/stored-value';
import type { VoiceEntries } from '@/services/api/types/voice';
import { saveVoiceList } from '@/services/api/voice';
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
  /** Whom the device's playlist belongs to, also while that reader's login has expired. */
  owner: string | null = null;

  private timer: ReturnType<typeof setTimeout> | undefined;
  private changes = 0;
  private lastSend: Promise<unknown> = Promise.resolve();

  /** Sends the last list given, once no further one has come for a moment. */
  save = (list: VoiceEntries): void => {
    this.changes += 1;
    const owner = this.account();
    void unsavedMark.set(owner);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      // A failed save waits for the next one, or for the next sync.
      this.send(list, owner).catch(() => {});
    }, DELAY);
  };

  /** Sends this list at once, in place of one that is still waiting. Fails when it wasn't sent. */
  saveNow = (list: VoiceEntries): Promise<void> => {
    clearTimeout(this.timer);
    return this.send(list, this.account());
  };

  /** For when the account is left: neither its waiting list nor its mark may meet what comes next. */
  discard = async (): Promise<void> => {
    clearTimeout(this.timer);
    await unsavedMark.remove();
  };

  /** Whether the device's playlist holds a change of this account that the server may not have. */
  hasUnsaved = async (): Promise<boolean> => {
    return (await unsavedMark.get()) === this.account();
  };

  private account(): string {
    return getUserId() || this.owner || '';
  }

  /** One after the other, so that an older list can't arrive last; and never to another account. */
  private send(list: VoiceEntries, owner: string): Promise<void> {
    const { changes } = this;
    const sent = this.lastSend.then(async () => {
      if (owner !== (getUserId() ?? '')) throw new Error('The playlist of another login');
      await saveVoiceList(list);
      if (changes === this.changes) await unsavedMark.remove();
    });
    this.lastSend = sent.catch(() => {});
    return sent;
  }
}

export const voiceListSaver = new VoiceListSaver();
