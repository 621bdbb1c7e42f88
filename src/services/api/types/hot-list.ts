import type { SubscriptionChannel } from './channels';
import type { FeedEntry } from './feed';
import type { TopicRecord } from './topics';

/** The rankings. The first item of each list has the highest rank. */
export interface HotListResult {
  channel?: SubscriptionChannel[];
  topic?: TopicRecord[];
  article?: FeedEntry[];
}
