import { asText, storedValue } from '@/platform/storage/stored-value';
import { deviceOwner, setDeviceOwner } from '@/services/http/account-work';
import { forgetFirstScreen } from '@/services/query/first-screen';
import { clearServerState } from '@/services/query/query-client';
import { voiceListSaver } from '@/services/query/voice-list-saver';

import { playerService, useVoicePlaylistStore } from '../player/player';

const storedUid = storedValue('tidewick_last_uid', asText, null);

const leaveListeners = new Set<() => void>();

/** Tells when what an account has left on the device has to go. */
export function onAccountLeft(listener: () => void): () => void {
  leaveListeners.add(listener);
  return () => void leaveListeners.delete(listener);
}

/** The account that the cache and the player belong to, also after its login has expired. */
export async function readLastAccount(): Promise<void> {
  const stored = await storedUid.get();
  setDeviceOwner(deviceOwner() ?? stored);
}

/** Another account must not see what was read or queued for the last one; the same keeps it. */
export function enterAccount(uid: string): void {
  const last = deviceOwner();
  if (uid === last) return;
  if (last) clearAccountData();
  setDeviceOwner(uid);
  void storedUid.set(uid);
}

export function leaveAccount(): void {
  setDeviceOwner(null);
  void storedUid.remove();
  clearAccountData();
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
