import { RefreshControl } from 'react-native';

import { usePullRefresh, type PullToRefreshProps } from './pull-refresh';

/** The `refreshControl` of any list: `refreshControl={<PullToRefresh onRefresh={refetch} />}`. */
export function PullToRefresh({ onRefresh, onPull, ...props }: PullToRefreshProps) {
  const { refreshing, refresh } = usePullRefresh(onRefresh);
  if (!onPull) return <RefreshControl {...props} refreshing={refreshing} onRefresh={refresh} />;
  return (
    <RefreshControl
      {...props}
      refreshing={false}
      onRefresh={() => void onRefresh()}
      colors={['transparent']}
      tintColor="transparent"
      progressBackgroundColor="transparent"
      progressViewOffset={-1000}
    />
  );
}
