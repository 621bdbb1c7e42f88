/*
 * Shapes of the requests and responses for saved entries and their tags. Saved items carry short
 * `TagReference` pairs, while `CollectionTag` adds counts, rank and times.
 */
import type { EntryType } from './enums';

/**
 * Convert both ids to strings before comparing them, because `5 === '5'` is false.
 */
export type TagId = number | string;

export interface TagReference {
  tag_id: TagId;
  tag_name: string;
}

export interface CollectionItem {
  id: string;
  entry_id: string;
  entry_type?: EntryType;
  channel_id?: string;
  channel_name?: string;
  title?: string;
  content?: string;
  tags?: TagReference[];
  create_time?: number;
  update_time?: number;
}

export interface CollectionTag {
  id: TagId;
  name: string;
  /** Number of saved entries with this tag. */
  collection_count?: number;
  rank?: number;
  create_time?: number;
  update_time?: number;
}

export interface AddCollectionRequest {
  entry_id: string;
  entry_type: EntryType;
  channel_id?: string;
  tag_ids?: TagId[];
}

export interface RemoveCollectionRequest {
  entry_id: string;
  channel_id?: string;
}

/**
 * Pages by `offset` and `limit`, unlike the lists that extend `CursorPage`.
 */
export interface CollectionsRequest {
  offset?: number;
  limit?: number;
  tag_ids?: TagId[];
  query?: string;
}

export interface CollectionsPage {
  items?: CollectionItem[];
  total?: number;
  has_more?: boolean;
}

export interface CollectionTagsResponse {
  tags?: CollectionTag[];
}

/** With an `id`, renames the tag; without one, creates a tag. */
export interface UpsertTagRequest {
  /**
   * Narrower than `TagId`: a numeric id such as 5 must be passed as '5'.
   */
  id?: string;
  name: string;
}

export interface UpsertTagResponse {
  tag_id?: TagId;
}

export interface TagSearchResponse {
  tags?: TagReference[];
}
