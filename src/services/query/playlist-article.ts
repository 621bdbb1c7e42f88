import { EntryType } from '@/services/api/types/enums';
import type { PlaylistArticle, VoiceItem } from '@/services/api/types/voice';

/** Converts an entry of the server's playlist or history to the flat form of the device. */
export function serverItemToArticle(item: VoiceItem): PlaylistArticle {
  const { channel } = item;
  return {
    entry_id: item.entry_id,
    entry_type: item.entry_type ?? EntryType.Web,
    title: item.title ?? '',
    translated_title: item.translated_title,
    source_language: item.source_language,
    surface_url: item.surface_url,
    pub_time: item.pub_time,
    play_time: item.play_time,
    theme_color: item.theme_color,
    topic_single_doc_cnt: item.topic_single_doc_cnt,
    channel_id: channel?.channel_id ?? '',
    channel_name: channel?.name,
    channel_surface_url: channel?.surface_url,
    channel_surface_theme_color: channel?.surface_theme_color,
    has_abstract: Boolean(item.abstract?.trim()),
  };
}
