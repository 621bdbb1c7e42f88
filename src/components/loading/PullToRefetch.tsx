import { PullToRefresh } from '@/platform/scrolling/pull-to-refresh';
import { toastFailure } from '@/shell/toast-failure';

import { toastIfOffline } from './try-again';

interface PullToRefetchProps {
  refetch: () => Promise<{ error: unknown }>;
}

/**
 * The `refreshControl` of a list that shows a query. A toast reports a failed refetch, and an
 * offline device: its requests are paused, so the indicator would spin until the network returns.
 */
export function PullToRefetch({ refetch, ...propsOfScrollView }: PullToRefetchProps) {
  const refresh = async () => {
    if (toastIfOffline()) return;
    const { error } = await refetch();
    if (error) toastFailure(error, '刷新失败，请重试');
  };
  return <PullToRefresh {...propsOfScrollView} onRefresh={refresh} />;
}
