import { Redirect } from 'expo-router';

import { useRouteParams } from '@/platform/navigation/route-params';

/** A browser's address leaves out the group, and would name the search for articles. */
export default function SearchRoute() {
  const { tab } = useRouteParams<'tab'>();
  return <Redirect href={{ pathname: '/library-search', params: { tab } }} />;
}
