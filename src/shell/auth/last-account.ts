import { asText, storedValue } from '@/platform/storage/stored-value';
import { forgetFirstScreen } from '@/services/query/first-screen';
import { clearServerState } from '@/services/query/query-client';
import { voiceListSaver } from '@/services/query/voice-list-saver';

import { playerService, useVoicePlaylistStore } from '../player/player';

const storedUid = storedValue('tidewick_last_uid', asText, null);

let lastUid: string | null = null;
const leaveListeners = new Set<() => void>();

/** Tells when what an account has left on the device has to go. */
export function onAccountLeft(listener: () => void): () => void {
  leaveListeners.add(listener);
  return () => void leaveListeners.delete(listener);
}

/** The account that the cache and the player belong to, also after its login has expired. */
export async function readLastAccount(): Promise<void> {
  const stored = await storedUid.get();
  hold(lastUid ?? stored);
}

/** Whom the device's data belong to, also while that reader's login has expired. */
export const lastAccount = () => lastUid;

/** Another account must not see what was read or queued for the last one; the same keeps it. */
export function enterAccount(uid: string): void {
  if (uid === lastUid) return;
  if (lastUid) clearAccountData();
  hold(uid);
  void storedUid.set(uid);
}

export function leaveAccount(): void {
  hold(null);
  void storedUid.remove();
  clearAccountData();
}

function hold(uid: string | null): void {
  lastUid = uid;
  voiceListSaver.owner = uid;
}

function clearAccountData(): void {
  leaveListeners.forEach((tell) => tell());
  clearServerState();
  forgetFirstScreen();
  void voiceListSaver.discard();
  useVoicePlaylistStore.getState().clear();
  playerService.clearQueue().catch((error) => {
    console.warn('[Player] clearQueue failed:', error);
  });
}
