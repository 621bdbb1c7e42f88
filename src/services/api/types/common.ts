import type { EntryType } from './enums';

/** Fields of each page of a list with a cursor. Most lists expect it in the next request. */
export interface CursorPage {
  cursor: string;
  has_more: boolean;
}

/** Colours in the form "#rrggbb". */
export interface ThemeColor {
  /** For the light scheme. */
  low_lightness_rgb?: string;
  /** For the dark scheme. */
  high_lightness_rgb?: string;
  /** `rgb_2` to `rgb_8` are shades of the colour, from dark to light. */
  rgb_2?: string;
  rgb_3?: string;
  rgb_4?: string;
  rgb_8?: string;
}

/** Identifies an entry in a request. */
export interface EntryRef {
  entry_id: string;
  entry_type: EntryType;
  /** The channel in which the user opened the entry; empty if there is none. */
  channel_id?: string;
  /**
   * True in a listening playlist that mixes several channels, but not for multi-source articles.
   */
  play_channel?: boolean;
}
