import { keyValueStore } from '@/platform/key-value-store';
import { clearServerState } from '@/services/query/query-client';
import { voiceListSaver } from '@/services/query/voice-list-saver';

import { playerService } from '../player/player';

const STORAGE_KEY = 'tidewick_last_uid';

let lastUid: string | null = null;

/** The account that the cache and the player belong to, also after its login has expired. */
export async function readLastAccount(): Promise<void> {
  lastUid ??= await keyValueStore.getItem(STORAGE_KEY).catch(() => null);
}

/** Another account must not see what was read or queued for the last one; the same keeps it. */
export function enterAccount(uid: string): void {
  if (uid === lastUid) return;
  if (lastUid) clearAccountData();
  lastUid = uid;
  keyValueStore.setItem(STORAGE_KEY, uid).catch(() => {});
}

export function leaveAccount(): void {
  lastUid = null;
  keyValueStore.removeItem(STORAGE_KEY).catch(() => {});
  clearAccountData();
}

function clearAccountData(): void {
  clearServerState();
  void voiceListSaver.discard();
  playerService.clearQueue().catch((error) => {
    console.warn('[Player] clearQueue failed:', error);
  });
}
