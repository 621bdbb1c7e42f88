import { useEffect } from 'react';

import { onReturnToForeground } from '@/platform/foreground';
import type { PlaylistArticle } from '@/services/api/types/voice';
import { getDeviceOwner } from '@/services/http/account-work';
import { getUserId } from '@/services/http/token-store';
import { serverItemToArticle } from '@/services/query/playlist-article';
import { fetchVoiceList } from '@/services/query/voice';
import { voiceListSaver } from '@/services/query/voice-list-saver';
import { useAuth } from '@/shell/auth/use-auth';

import { audioPlayerService } from './audio-player-service';
import { useVoicePlaylistStore, waitForStoredPlaylist } from './playlist-store';
import { articleToTrack, toEntryList } from './tracks';

const MIN_SYNC_INTERVAL = 60_000;
/**
 * Delay before a failed sync is retried while the device's list is incomplete, in milliseconds.
 * Doubles with each failure, up to `MIN_SYNC_INTERVAL`.
 */
const FIRST_RETRY_DELAY = 3000;

let lastSync = { time: -Infinity, account: '' };
let retryDelay = FIRST_RETRY_DELAY;
let retryTimer: ReturnType<typeof setTimeout> | undefined;

/**
 * Syncs the device's listening playlist with the server's. Without `force`, it does nothing if the
 * last sync was for the same account and less than a minute ago. Changes on the device win: an
 * unsaved change is sent, unless another device has changed the list since, and a response that is
 * older than a change is ignored. Never rejects.
 */
export async function syncVoicePlaylist(force = false): Promise<void> {
  const account = getUserId() ?? '';
  // A guest has no playlist on the server. The list of an account whose login has expired stays as
  // it is until that account logs in again.
  if (!account || account !== (getDeviceOwner() ?? account)) return;
  const isDue = account !== lastSync.account || Date.now() - lastSync.time >= MIN_SYNC_INTERVAL;
  if (!force && !isDue) return;
  lastSync = { time: Date.now(), account };
  try {
    await waitForStoredPlaylist();
    const { isKnown, revision } = useVoicePlaylistStore.getState();
    const currentList = () => toEntryList(useVoicePlaylistStore.getState().articles);
    if (isKnown && (await voiceListSaver.sendUnsaved(currentList))) return;
    const response = await fetchVoiceList();
    if (!response?.entry_list) throw new Error('The answer has no list');
    const playable = response.entry_list
      .filter((item) => item?.entry_id)
      .map(serverItemToArticle)
      .filter(({ has_abstract }) => has_abstract);
    retryDelay = FIRST_RETRY_DELAY;
    clearTimeout(retryTimer);
    if (account !== getUserId()) return;
    const playlist = useVoicePlaylistStore.getState();
    if (playlist.isKnown && playlist.revision !== revision) return;
    void voiceListSaver.setServerList(response.entry_list);
    if (playlist.isKnown) playlist.setArticles(playable);
    else await mergeServerList(playable);
  } catch (error) {
    console.warn('[useVoicePlaylistSync] fetch failed', error);
    const { isKnown, articles } = useVoicePlaylistStore.getState();
    if (isKnown || articles.length === 0) return;
    clearTimeout(retryTimer);
    retryTimer = setTimeout(() => void syncVoicePlaylist(true), retryDelay);
    retryDelay = Math.min(2 * retryDelay, MIN_SYNC_INTERVAL);
  }
}

/** Appends the server's list to the articles added on this device, also in the player's queue. */
async function mergeServerList(serverArticles: PlaylistArticle[]): Promise<void> {
  const { articles: localArticles, setArticles, appendArticles } = useVoicePlaylistStore.getState();
  setArticles(localArticles);
  appendArticles(serverArticles);
  if (localArticles.length > 0) savePlaylist();
  const tracks = useVoicePlaylistStore.getState().articles.map(articleToTrack);
  await audioPlayerService.appendToQueue(tracks, audioPlayerService.queueSession);
}

/**
 * Saves the device's playlist on the server after a change. If the device doesn't have the complete
 * list yet, saving would overwrite the server's, so the two are merged first.
 */
export function savePlaylist(): void {
  const { articles, isKnown } = useVoicePlaylistStore.getState();
  if (isKnown) voiceListSaver.save(toEntryList(articles));
  else void syncVoicePlaylist(true);
}

/** Syncs the playlist at startup, when the user changes, and on each return to the foreground. */
export function useVoicePlaylistSync(): void {
  const { user, isLoading } = useAuth();
  const uid = user?.uid;
  useEffect(() => {
    if (!isLoading) void syncVoicePlaylist();
  }, [isLoading, uid]);
  useEffect(() => onReturnToForeground(() => void syncVoicePlaylist()), []);
}
