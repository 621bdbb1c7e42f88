import { Redirect } from 'expo-router';

import { useRouteParams } from '@/platform/navigation/route-params';

/**
 * URLs omit route groups, so in a browser this route has the same URL as the article search.
 * Redirects to a route with a unique URL.
 */
export default function SearchRoute() {
  const { tab } = useRouteParams<'tab'>();
  return <Redirect href={{ pathname: '/library-search', params: { tab } }} />;
}
