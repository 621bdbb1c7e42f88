import { useNavigation } from 'expo-router';
import { useEffect, useRef, useState } from 'react';

import { ShareEntryType } from '@/services/api/types/share';
import {
  useCreateArticleShareLink,
  useCreateSubscriptionShareLink,
  useCreateTopicShareLink,
} from '@/services/query/share';

import type { ShareData } from './share-data';
import type { ShareSheetHandle } from './ShareSheet';
import { toastShareFailed } from './toast-share-failed';

/** For screens that render their own `ShareSheet`, with `shareSheetRef` as its ref. */
export function useShare() {
  const shareSheetRef = useRef<ShareSheetHandle>(null);
  const [shared, setShared] = useState<{ data: ShareData; url: string } | null>(null);
  const navigation = useNavigation();
  const article = useCreateArticleShareLink();
  const topic = useCreateTopicShareLink();
  const subscription = useCreateSubscriptionShareLink();

  useEffect(() => {
    if (shared) shareSheetRef.current?.present();
  }, [shared]);

  const createLink = ({ type, contentId, channelId }: ShareData) => {
    switch (type) {
      case ShareEntryType.Article:
        return article.mutateAsync({ entryId: contentId, channelId });
      case ShareEntryType.Topic:
        return topic.mutateAsync({ topicId: contentId });
      case ShareEntryType.Subscription:
        return subscription.mutateAsync();
      default:
        throw new Error('不支持的分享类型');
    }
  };

  const share = async (data: ShareData): Promise<void> => {
    try {
      const { share_url } = await createLink(data);
      // Don't open the sheet if the user has gone to another page.
      if (navigation.isFocused()) setShared({ data, url: share_url });
    } catch (error) {
      toastShareFailed(error);
    }
  };

  return {
    shareSheetRef,
    share,
    shareData: shared?.data,
    shareUrl: shared?.url,
    isLoading: [article, topic, subscription].some(({ isPending }) => isPending),
  };
}
