import { asText, storedValue } from '@/platform/storage/stored-value';
import { getDeviceOwner, setDeviceOwner } from '@/services/http/account-work';
import { clearStoredHome } from '@/services/query/home-cache';
import { clearServerState } from '@/services/query/query-client';
import { voiceListSaver } from '@/services/query/voice-list-saver';
import { playerService, useVoicePlaylistStore } from '@/shell/player/player';

const storedUid = storedValue('tidewick_last_uid', asText, null);

const leaveListeners = new Set<() => void>();

/**
 * Calls the listener when an account leaves the device: after a logout, or when another account
 * logs in. All data of the account that has left must then be removed from the device.
 */
export function onAccountLeft(listener: () => void): () => void {
  leaveListeners.add(listener);
  return () => void leaveListeners.delete(listener);
}

/**
 * Reads which account the cache and the player's queue belong to, even if its login has expired.
 */
export async function readLastAccount(): Promise<void> {
  const stored = await storedUid.get();
  setDeviceOwner(getDeviceOwner() ?? stored);
}

/**
 * Marks the account as the owner of the device's data. Deletes the last owner's data if that was
 * another account.
 */
export function enterAccount(uid: string): void {
  const last = getDeviceOwner();
  if (uid === last) return;
  if (last) clearAccountData();
  setDeviceOwner(uid);
  void storedUid.set(uid);
}

export function leaveAccount(): void {
  setDeviceOwner(null);
  clearAccountData();
  // Last: if the app is killed before the data is deleted, the next login deletes it.
  void storedUid.remove();
}

function clearAccountData(): void {
  leaveListeners.forEach((listener) => listener());
  clearServerState();
  clearStoredHome();
  void voiceListSaver.discard();
  useVoicePlaylistStore.getState().clear();
  playerService.clearQueue().catch((error) => {
    console.warn('[Player] clearQueue failed:', error);
  });
}
