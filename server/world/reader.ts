import type { CustomBriefConfig, CustomBriefRecord } from '@/services/api/types/custom-brief';
import type { EntryRef } from '@/services/api/types/common';
import type { TidewickDaily } from '@/services/api/types/daily';

export interface Subscription {
  channelId: string;
  time: number;
  lastVisit: number;
  isAttention: boolean;
  status: number;
  pushType: number;
}

export interface Group {
  id: string;
  name: string;
  channelIds: string[];
}

export interface Reading {
  id: string;
  entryId: string;
  channelId: string;
  time: number;
}

export interface Collected {
  id: string;
  entryId: string;
  channelId: string;
  tagIds: number[];
  time: number;
}

export interface Tag {
  id: number;
  name: string;
  time: number;
}

/** What takes the server a while: done once its clock has passed `doneAt`. */
export interface Job<T> {
  record: T;
  startedAt: number;
  doneAt: number;
}

/** What the server keeps for one reader: an account, or a device that nobody has logged in on. */
export interface Reader {
  /** The account's uid, or the device's id. */
  id: string;
  introduction: string;
  interests: string[];
  settings: { is_slide_reader: boolean; is_translated: boolean };
  /** The value of each one-time milestone by its type. */
  milestones: Map<number, string>;
  /** By channel id, in the order of subscribing. */
  subscriptions: Map<string, Subscription>;
  groups: Group[];
  topicIds: Set<string>;
  /** Those that the reader has taken out of their latest ones. */
  unwantedTopicIds: Set<string>;
  seenTopicIds: Set<string>;
  readEntryIds: Set<string>;
  /** The newest first, as are the lists below. */
  history: Reading[];
  collected: Collected[];
  tags: Tag[];
  playlist: EntryRef[];
  listened: (EntryRef & { id: string })[];
  /** By the second at which the briefing's local day begins. */
  dailies: Map<number, Job<TidewickDaily>>;
  briefs: Job<CustomBriefRecord>[];
  openedBriefIds: Set<string>;
  briefConfig?: CustomBriefConfig;
}

export const createReader = (id: string): Reader => ({
  id,
  introduction: '',
  interests: [],
  settings: { is_slide_reader: false, is_translated: true },
  milestones: new Map(),
  subscriptions: new Map(),
  groups: [],
  topicIds: new Set(),
  unwantedTopicIds: new Set(),
  seenTopicIds: new Set(),
  readEntryIds: new Set(),
  history: [],
  collected: [],
  tags: [],
  playlist: [],
  listened: [],
  dailies: new Map(),
  briefs: [],
  openedBriefIds: new Set(),
});
