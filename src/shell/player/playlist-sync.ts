import { useEffect } from 'react';

import { onReturnToForeground } from '@/platform/foreground';
import { getUserId } from '@/services/http/token-store';
import { serverItemToArticle } from '@/services/query/playlist-article';
import { fetchVoiceList } from '@/services/query/voice';
import { voiceListSaver } from '@/services/query/voice-list-saver';

import { useAuth } from '../auth/use-auth';
import { useVoicePlaylistStore, voicePlaylistRead } from './playlist-store';
import { toEntryList } from './tracks';

const SPACING = 60_000;

let lastRead = { time: -Infinity, account: '' };

/**
 * Brings the device's listening playlist back in line with the server's, at most once a minute for
 * an account. What has changed on the device always wins: a change that the server may not have is
 * sent, and an answer that one has overtaken is dropped. Never fails.
 */
export async function syncVoicePlaylist(force = false): Promise<void> {
  const account = getUserId() ?? '';
  // The list of a reader whose login has expired waits for that reader.
  if (voiceListSaver.owner && voiceListSaver.owner !== account) return;
  const isSpaced = account !== lastRead.account || Date.now() - lastRead.time >= SPACING;
  if (!force && !isSpaced) return;
  lastRead = { time: Date.now(), account };
  try {
    await voicePlaylistRead();
    const { articles, revision } = useVoicePlaylistStore.getState();
    if (await voiceListSaver.hasUnsaved()) {
      await voiceListSaver.saveNow(toEntryList(articles));
      return;
    }
    const answer = await fetchVoiceList();
    if (!answer?.entry_list) throw new Error('The answer has no list');
    const usable = answer.entry_list
      .filter((item) => item?.entry_id)
      .map(serverItemToArticle)
      .filter(({ has_abstract }) => has_abstract);
    const { setArticles, revision: revisionNow } = useVoicePlaylistStore.getState();
    if (revisionNow === revision && account === (getUserId() ?? '')) setArticles(usable);
  } catch (error) {
    console.warn('[useVoicePlaylistSync] fetch failed', error);
  }
}

/** Keeps the device's playlist in step with the server's while its caller is mounted. */
export function useVoicePlaylistSync(): void {
  const { user, isLoading } = useAuth();
  const uid = user?.uid;
  useEffect(() => {
    if (!isLoading) void syncVoicePlaylist();
  }, [isLoading, uid]);
  useEffect(() => onReturnToForeground(() => void syncVoicePlaylist()), []);
}
