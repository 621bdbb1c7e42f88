import { useRouter } from 'expo-router';

import { EntryType } from '@/services/api/types/enums';
import type { PlaylistArticle } from '@/services/api/types/voice';
import { toast } from '@/ui/toast';

import { audioPlayerService } from './audio-player-service';
import { usePlayerStore } from './player-store';
import { useVoicePlaylistStore } from './playlist-store';
import { savePlaylist } from './playlist-sync';
import { playPlaylist } from './start-playing';
import { articleToTrack, speechTrackId, spokenEntryId } from './tracks';
import type { ListenableArticle } from './types';

interface ArticleIds {
  entryId: string;
  channelId: string | undefined;
  entryType: number | string;
}

/** Converts a screen's article to a playlist article. Null while required data is missing. */
export function detailToArticle(
  detail: ListenableArticle,
  { entryId, channelId, entryType }: ArticleIds,
): PlaylistArticle | null {
  const channel = detail.channel ?? detail.channels?.[0];
  const entry_id = detail.entry_id || detail.entryId || entryId;
  const channel_id = channel?.channel_id || channelId;
  const { title } = detail;
  if (!entry_id || !channel_id || !title) return null;

  const entry_type = Number(detail.entry_type ?? detail.entryType ?? entryType) || 1;
  const sourceCount = detail.topic?.single_doc_cnt ?? detail.related_resource?.length;
  const theme = detail.themeColor ?? detail.theme_color;
  return {
    entry_id,
    channel_id,
    title,
    entry_type,
    translated_title: detail.translated_title,
    source_language: detail.source_language,
    pub_time: detail.pub_time,
    play_time: detail.play_time,
    surface_url: detail.surface_url || detail.surface_img,
    channel_name: channel?.name,
    theme_color: theme,
    has_abstract: Boolean((detail.abstract ?? detail.description)?.trim()),
    topic_single_doc_cnt: entry_type === EntryType.Multi ? sourceCount : undefined,
  };
}

interface ArticleListening {
  isLoading: boolean;
  /** Plays the article and opens the player. If it is the current track, pauses or resumes it. */
  startPlay: (article: ListenableArticle) => Promise<void>;
  /** Adds the article after the current track. Plays it if there is no current track. */
  addToQueue: (article: ListenableArticle) => Promise<void>;
}

/** Lets an article's screen play the article or add it to the queue. */
export function useArticleTts(
  entryId: string,
  channelId: string | undefined,
  entryType: number | string,
): ArticleListening {
  const router = useRouter();
  const trackId = speechTrackId(entryId);
  const isLoading = usePlayerStore(
    ({ currentTrack, playbackState }) =>
      currentTrack?.id === trackId && playbackState === 'loading',
  );

  const openPlayer = () => router.navigate('/(player)/player');

  /** Shows a toast and returns null if the article can't be played. */
  const getPlayableArticle = (detail: ListenableArticle): PlaylistArticle | null => {
    const article = detailToArticle(detail, { entryId, channelId, entryType });
    if (!article) toast.text('文章数据不完整，暂不支持播放');
    else if (!article.has_abstract) toast.text('该文章暂无精华速览，不支持播放');
    return article?.has_abstract ? article : null;
  };

  const play = async (article: PlaylistArticle) => {
    const { currentTrack, playbackState } = usePlayerStore.getState();
    if (currentTrack?.id === trackId) {
      openPlayer();
      if (playbackState === 'playing') await audioPlayerService.pause();
      if (playbackState === 'paused' || playbackState === 'error')
        await audioPlayerService.resume();
      return;
    }
    const findIndexInPlaylist = () =>
      useVoicePlaylistStore
        .getState()
        .articles.findIndex(({ entry_id }) => entry_id === article.entry_id);
    if (findIndexInPlaylist() < 0) {
      useVoicePlaylistStore.getState().insertAbove(spokenEntryId(currentTrack), article);
      savePlaylist();
    }
    openPlayer();
    await playPlaylist(findIndexInPlaylist());
  };

  const startPlay = async (detail: ListenableArticle) => {
    const article = getPlayableArticle(detail);
    if (!article) return;
    await play(article).catch((error) => console.warn('[useArticleTts] play failed', error));
  };

  const addToQueue = async (detail: ListenableArticle) => {
    const article = getPlayableArticle(detail);
    if (!article) return;
    const { currentTrack } = usePlayerStore.getState();
    if (!currentTrack) return startPlay(detail);
    const before = useVoicePlaylistStore.getState();
    useVoicePlaylistStore.getState().insertBelow(spokenEntryId(currentTrack), article);
    const { revision } = useVoicePlaylistStore.getState();
    savePlaylist();
    try {
      await audioPlayerService.insertAfterCurrent(articleToTrack(article));
      toast.text('已加入播放队列');
    } catch (error) {
      console.warn('[useArticleTts] insertAfterCurrent failed', error);
      const playlist = useVoicePlaylistStore.getState();
      if (playlist.revision === revision) playlist.restore(before);
      else if (before.articles.every(({ entry_id }) => entry_id !== article.entry_id)) {
        // Remove only this article, and keep the changes that the user has made since.
        playlist.removeIfPresent(article.entry_id);
      }
      savePlaylist();
      toast.text('加入队列失败，请重试');
    }
  };

  return { isLoading, startPlay, addToQueue };
}
