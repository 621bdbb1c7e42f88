import type { TrackMetadata } from '@/platform/audio/audio-player-module';
import type { EntryRef, ThemeColor } from '@/services/api/types/common';
import type { PlaylistArticle, VoiceEntries } from '@/services/api/types/voice';

import type { PlayerTrack } from './types';

const SPEECH_ID_PREFIX = 'tts_';

export const speechTrackId = (entryId: string) => SPEECH_ID_PREFIX + entryId;

/**
 * The id of the article that a track speaks. Null for a briefing's audio file or without a track.
 */
export function spokenEntryId(track: PlayerTrack | null): string | null {
  return track?.id.startsWith(SPEECH_ID_PREFIX) ? track.id.slice(SPEECH_ID_PREFIX.length) : null;
}

/** The colours of the player's background gradient, from top to bottom. */
export function parseThemeColor(
  color: ThemeColor | string | null | undefined,
): [string, string, string] | undefined {
  if (!color || typeof color !== 'object') return undefined;
  const base = color.low_lightness_rgb;
  const outer = color.rgb_2 || base;
  const middle = color.rgb_3 || base;
  return outer && middle ? [outer, middle, outer] : undefined;
}

export function articleToTrack(article: PlaylistArticle): PlayerTrack {
  const { entry_id: entryId, play_time: playTime } = article;
  return {
    id: speechTrackId(entryId),
    sourceType: 'tts',
    title: article.translated_title || article.title,
    artist: article.channel_name,
    channelAvatar: article.channel_surface_url,
    artwork: article.surface_url,
    duration: playTime == null ? undefined : playTime / 1000,
    gradientColors: parseThemeColor(article.theme_color),
    ttsPayload: {
      entryId,
      entryType: String(article.entry_type),
      channelId: article.channel_id || undefined,
      playChannel: article.play_channel,
    },
  };
}

/** A playlist in the format that the server saves. */
export function toEntryList(articles: readonly PlaylistArticle[]): VoiceEntries {
  return {
    entry_list: articles.map(({ entry_id, entry_type, channel_id, play_channel }): EntryRef => ({
      entry_id,
      entry_type,
      channel_id,
      play_channel,
    })),
  };
}

/** The track's details for the system's media controls. */
export function trackMetadata({ title, artist, artwork }: PlayerTrack): TrackMetadata {
  return { title, ...(artist && { artist }), ...(artwork && { artwork }) };
}

export function insertAt<T>(list: readonly T[], index: number, item: T): T[] {
  return [...list.slice(0, index), item, ...list.slice(index)];
}
