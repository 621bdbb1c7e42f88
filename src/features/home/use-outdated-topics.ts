import { notifyManager, useQueryClient } from '@tanstack/react-query';
import { useNavigation } from 'expo-router';
import { useEffect } from 'react';

import { whileFocused } from '@/platform/navigation/while-focused';
import { refetchOutdatedTopics } from '@/services/query/topics';

/** Refetches today's topics after they were marked as outdated, as soon as the user can see them. */
export function useOutdatedTopics(isVisible: boolean): void {
  const navigation = useNavigation();
  const client = useQueryClient();
  useEffect(() => {
    if (!isVisible) return;
    const refetch = () => refetchOutdatedTopics(client);
    return whileFocused(navigation, () => {
      refetch();
      return client.getQueryCache().subscribe(notifyManager.batchCalls(refetch));
    });
  }, [isVisible, navigation, client]);
}
