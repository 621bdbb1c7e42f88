import type { EntryRef } from '@/services/api/types/common';
import type { CustomBriefConfig, CustomBriefRecord } from '@/services/api/types/custom-brief';
import type { TidewickDaily } from '@/services/api/types/daily';

import type { Article, Topic } from './records';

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
  /** Unix time of the creation, in seconds. */
  time?: number;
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

/** A task that is finished when the server's clock reaches `doneAt`, in milliseconds. */
export interface Job<T> {
  record: T;
  startedAt: number;
  doneAt: number;
}

/** The server's data about one user: an account, or a device on which nobody is logged in. */
export interface Reader {
  /** The account's uid, or the device's id. */
  id: string;
  introduction: string;
  interests: string[];
  settings: { is_slide_reader: boolean; is_translated: boolean };
  /** The values of one-time milestones, by `report_type`. */
  milestones: Map<number, string>;
  /** By channel id. */
  subscriptions: Map<string, Subscription>;
  groups: Group[];
  topicIds: Set<string>;
  /** Topics that the user has unsubscribed from. They are left out of today's topics. */
  unwantedTopicIds: Set<string>;
  seenTopicIds: Set<string>;
  readEntryIds: Set<string>;
  /** Newest first, like `collected`, `tags`, `listened` and `briefs`. */
  history: Reading[];
  collected: Collected[];
  tags: Tag[];
  playlist: EntryRef[];
  listened: (EntryRef & { id: string })[];
  /** By the start of the briefing's local day, in Unix seconds. */
  dailies: Map<number, Job<TidewickDaily>>;
  briefs: Job<CustomBriefRecord>[];
  openedBriefIds: Set<string>;
  briefConfig?: CustomBriefConfig;
  /** The recommendations of the day that begins at `day`. */
  recommended?: { day: number; articles: Article[]; topics: Topic[] };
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
