import type { InfoSource, SubscriptionChannel } from '@/services/api/types/channels';
import type { EntryType } from '@/services/api/types/enums';

import type { Feature } from './features';
import type { Piece, Story } from './stories';
import type { Subject } from './subjects';

export interface Source extends InfoSource {
  subject: Subject;
  /** Publishes articles in English. */
  foreign: boolean;
  /**
   * Id of the source whose articles this one publishes: its own id, except for sources that were
   * added by link.
   */
  publishedSourceId: string;
}

export interface Channel extends SubscriptionChannel {
  sourceIds: string[];
  /** When a user last activated the dormant channel, in Unix seconds. */
  activatedAt?: number;
}

export interface Article {
  id: string;
  /** `Multi` for a multi-source article. */
  type: EntryType.Web | EntryType.Pdf | EntryType.Multi;
  subject: Subject;
  story: Story;
  topicId: string;
  /** Missing for a multi-source article. */
  source?: Source;
  /** The source articles of a multi-source article. */
  combinedArticles: Article[];
  title: string;
  /** The Chinese title of an English article. */
  translatedTitle: string;
  abstract: string;
  viewpoints: string[];
  /** Unix seconds. */
  time: number;
  hasCover: boolean;
  /** The cover image is drawn from this seed. */
  coverSeed: string;
  /** The content, unless the article is multi-source or a feature. */
  piece?: Piece;
  /** The content of a fully written article. */
  feature?: Feature;
}

/** A story with the articles that report on it, newest first. */
export interface Topic {
  id: string;
  subject: Subject;
  story: Story;
  articles: Article[];
  summary: Article;
}
