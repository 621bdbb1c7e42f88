import type { SubscriptionChannel } from './channels';
import type { FeedEntry } from './feed';
import type { TopicRecord } from './topics';

/** The rankings, the first of each list on top. */
export interface HotListResult {
  channel?: SubscriptionChannel[];
  topic?: TopicRecord[];
  article?: FeedEntry[];
}
