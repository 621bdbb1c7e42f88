import { EntryType } from '@/services/api/types/enums';
import type { FeedEntry } from '@/services/api/types/feed';
import type { PlaylistArticle, VoiceArticlesRequest } from '@/services/api/types/voice';
import { getVoiceArticleList } from '@/services/api/voice';
import { serverItemToArticle } from '@/services/query/playlist-article';

import { audioPlayerService } from './audio-player-service';
import { PLAYLIST_LIMIT, useVoicePlaylistStore } from './playlist-store';
import { playPlaylist } from './start-playing';
import { articleToTrack, toEntryList } from './tracks';
import type { PlaylistStart } from './types';

type ExtractArticle<Card> = PlaylistStart<Card>['extract'];

/** Converts a feed entry to a playlist article. Null if the entry has no id or no channel. */
export function extractFromFeedItem(entry: FeedEntry): PlaylistArticle | null {
  if (!entry.entry_id || !entry.channel?.channel_id) return null;
  const { theme_color } = entry;
  return {
    ...serverItemToArticle(entry),
    topic_single_doc_cnt: undefined,
    theme_color: typeof theme_color === 'object' ? theme_color : undefined,
  };
}

/**
 * The articles of the cards that can be played, starting at `startIndex`, without duplicates. At
 * most `PLAYLIST_LIMIT`.
 */
export function buildLocalPlaylist<Card>(
  cards: readonly Card[],
  extract: ExtractArticle<Card>,
  startIndex = 0,
): PlaylistArticle[] {
  const byId = new Map<string, PlaylistArticle>();
  for (const card of cards.slice(Math.max(0, startIndex))) {
    if (byId.size === PLAYLIST_LIMIT) break;
    const article = extract(card);
    if (article?.has_abstract && !byId.has(article.entry_id)) byId.set(article.entry_id, article);
  }
  return [...byId.values()];
}

interface SupplementRequest {
  voiceListType: VoiceArticlesRequest['voice_list_type'];
  need: number;
  excludeIds: readonly string[];
  channelIds?: string[];
  cursor?: string;
}

/** Fetches more articles to listen to, without the excluded ones. Never rejects. */
export async function fetchSupplementPlaylist({
  voiceListType,
  need,
  excludeIds,
  channelIds,
  cursor,
}: SupplementRequest): Promise<PlaylistArticle[]> {
  if (need <= 0) return [];
  try {
    const response = await getVoiceArticleList({
      voice_list_type: voiceListType,
      limit: need,
      ...(channelIds && { channel_ids: channelIds }),
      ...(cursor && { cursor }),
    });
    if (!response?.entry_list) throw new Error('The answer has no list');
    const excluded = new Set(excludeIds);
    const items = response.entry_list.filter(
      (item) => item?.entry_id && !excluded.has(item.entry_id),
    );
    return buildLocalPlaylist(items, serverItemToArticle).slice(0, need);
  } catch (error) {
    console.warn('[fetchSupplementPlaylist] article_list failed', error);
    return [];
  }
}

/** Builds a playlist from the cards. Articles from the server fill it up to `PLAYLIST_LIMIT`. */
export async function buildPlaylistFromCards<Card>(
  cards: readonly Card[],
  voiceListType: VoiceArticlesRequest['voice_list_type'],
  extract: ExtractArticle<Card>,
  channelIds?: string[],
  startIndex = 0,
): Promise<PlaylistArticle[]> {
  const local = buildLocalPlaylist(cards, extract, startIndex);
  const need = PLAYLIST_LIMIT - local.length;
  const excludeIds = local.map(({ entry_id }) => entry_id);
  const request = { voiceListType, need, excludeIds, channelIds };
  return [...local, ...(await fetchSupplementPlaylist(request))];
}

/** Sets `play_channel`. Multi-source articles belong to no single channel, so theirs is false. */
export function withPlayChannel(
  articles: readonly PlaylistArticle[],
  playChannel: boolean,
): PlaylistArticle[] {
  return articles.map((article) => ({
    ...article,
    play_channel: playChannel && article.entry_type !== EntryType.Multi,
  }));
}

let newestFlowNumber = 0;

/**
 * Builds a listening playlist from the cards, starting at the chosen one, and plays it in the
 * player. If the list is short, articles from the server are appended during playback. Never
 * rejects.
 */
export async function startPlaylistFlow<Card>({
  cards,
  extract,
  voiceListType,
  playChannel,
  startEntryId,
  channelIds,
  cursor,
  isShown,
  navigateToPlayer,
  saveVoiceList,
}: PlaylistStart<Card>): Promise<void> {
  const flowNumber = ++newestFlowNumber;
  const supplement = async (excludeIds: string[]) => {
    const need = PLAYLIST_LIMIT - excludeIds.length;
    const request = { voiceListType, need, excludeIds, channelIds, cursor };
    return withPlayChannel(await fetchSupplementPlaylist(request), playChannel);
  };
  const save = () => saveVoiceList(toEntryList(useVoicePlaylistStore.getState().articles));
  /** Returns the session of the queue that it starts. */
  const play = (articles: PlaylistArticle[]): number => {
    useVoicePlaylistStore.getState().setArticles(articles);
    save();
    navigateToPlayer();
    playPlaylist().catch((error) => {
      console.warn('[startPlaylistFlow] playQueue failed', error);
    });
    return audioPlayerService.queueSession;
  };

  const startIndex = startEntryId
    ? cards.findIndex((card) => extract(card)?.entry_id === startEntryId)
    : 0;
  const local = withPlayChannel(buildLocalPlaylist(cards, extract, startIndex), playChannel);
  if (local.length === 0) {
    const sessionBefore = audioPlayerService.queueSession;
    const found = await supplement([]);
    // Don't replace a track or playlist that the user has started during the request.
    const isReplaced =
      flowNumber !== newestFlowNumber || sessionBefore !== audioPlayerService.queueSession;
    if (found.length > 0 && !isReplaced && isShown()) play(found);
    return;
  }
  const session = play(local);
  if (local.length === PLAYLIST_LIMIT) return;
  void supplement(local.map(({ entry_id }) => entry_id)).then(async (supplements) => {
    if (supplements.length === 0) return;
    if (!(await audioPlayerService.appendToQueue(supplements.map(articleToTrack), session))) return;
    useVoicePlaylistStore.getState().appendArticles(supplements);
    save();
  });
}
