/*
 * Types for paging through the reading history and for reporting reads and other behaviour on
 * lists of entries.
 */
import type { CursorPage, EntryRef } from './common';
import type { EntryType, ReadMode } from './enums';

export interface ReadingHistoryItem {
  id: string;
  entry_id: string;
  entry_type?: EntryType;
  channel_id?: string;
  title?: string;
  content?: string;
  read_time?: number;
}

export interface ReadingHistoryRequest {
  cursor?: string;
  limit?: number;
  query?: string;
}

export interface ReadingHistoryPage extends CursorPage {
  /**
   * May be missing even though `cursor` and `has_more` are required, so handle undefined before
   * iterating.
   */
  list?: ReadingHistoryItem[];
  total?: number;
}

export interface ReadReport {
  entry_list: EntryRef[];
  read_mode: ReadMode;
}

export interface BehaviorReport {
  item_list: EntryRef[];
  behavior_type: number;
  behavior_value: string;
  /** Unix seconds. */
  behavior_time: number;
}
