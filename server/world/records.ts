import type { InfoSource, SubscriptionChannel } from '@/services/api/types/channels';
import type { EntryType } from '@/services/api/types/enums';

import type { Feature } from './features';
import type { Piece, Story } from './stories';
import type { Subject } from './subjects';

export interface Source extends InfoSource {
  subject: Subject;
  /** Publishes the stories' English form. */
  foreign: boolean;
  /** The id of the source whose articles this one has; its own but for sources added by link. */
  publishes: string;
}

export interface Channel extends SubscriptionChannel {
  /** Ids of the sources that it gathers. */
  sourceIds: string[];
  /** When a reader woke it last. */
  activatedAt?: number;
}

export interface Article {
  id: string;
  /** `Multi` for the summary of many articles. */
  type: EntryType.Web | EntryType.Pdf | EntryType.Multi;
  subject: Subject;
  story: Story;
  topicId: string;
  /** Absent for a summary. */
  source?: Source;
  /** The articles that a summary gathers. */
  gathered: Article[];
  title: string;
  /** The Chinese title of an English article. */
  translatedTitle: string;
  abstract: string;
  viewpoints: string[];
  /** Unix seconds. */
  time: number;
  hasCover: boolean;
  /** What its cover is drawn from. */
  coverSeed: string;
  /** What it tells; a summary and a feature have texts of their own. */
  piece?: Piece;
  /** Present when it is written out in full. */
  feature?: Feature;
}

/** A story with the articles that report on it, the newest first. */
export interface Topic {
  id: string;
  subject: Subject;
  story: Story;
  articles: Article[];
  summary: Article;
}
