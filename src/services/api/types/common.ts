import type { EntryType } from './enums';

/** A page's place in a cursor-paged list; the first page is asked with the empty text. */
export interface CursorPage {
  cursor: string;
  has_more: boolean;
}

/** Colours as "#" and six hexadecimal digits. */
export interface ThemeColor {
  /** For the light scheme. */
  low_lightness_rgb?: string;
  /** For the dark scheme. */
  high_lightness_rgb?: string;
  rgb_2?: string;
  rgb_3?: string;
  rgb_4?: string;
  rgb_8?: string;
}

/** One entry inside a request. */
export interface EntryRef {
  entry_id: string;
  entry_type: EntryType;
  /** The channel it was read through; empty when there is none. */
  channel_id?: string;
  /** Listening playlist only. */
  play_channel?: boolean;
}
