import { ShareEntryType } from '@/services/api/types/share';

interface SharedTexts {
  title: string;
  description: string;
  imageUrl?: string;
}

/** Content that a screen shares through `useShare`. */
export interface ShareData extends SharedTexts {
  type: ShareEntryType;
  contentId: string;
  channelId?: string;
}

export function createArticleShareData(
  entryId: string,
  channelId: string | undefined,
  title: string,
  description: string,
  imageUrl?: string,
): ShareData {
  const type = ShareEntryType.Article;
  return { type, contentId: entryId, channelId, title, description, imageUrl };
}

export function createTopicShareData(
  topicId: string,
  title: string,
  description: string,
  imageUrl?: string,
): ShareData {
  return { type: ShareEntryType.Topic, contentId: topicId, title, description, imageUrl };
}

/** For the user's own list of subscriptions. */
export function createSubscriptionShareData(
  title: string,
  description: string,
  imageUrl?: string,
): ShareData {
  return { type: ShareEntryType.Subscription, contentId: '', title, description, imageUrl };
}
