import { act } from '@testing-library/react-native';
import { router, useLocalSearchParams } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';

import { ThemeContextProvider } from '@/ui/theme';

import { GroupStack } from './GroupStack';

const Page = () => <Text>{`page ${useLocalSearchParams().id}`}</Text>;

test('a screen opens only once, and a covered screen is never moved to the top', async () => {
  const app = renderRouter(
    {
      _layout: () => (
        <ThemeContextProvider>
          <GroupStack once={['topic-detail']} />
        </ThemeContextProvider>
      ),
      'topic-detail': Page,
    },
    { initialUrl: '/topic-detail?id=1' },
  );
  const open = (id: number) => act(async () => router.push(`/topic-detail?id=${id}`));
  const opened = () =>
    app
      .getRouterState()
      ?.routes[0]?.state?.routes.map(({ params }) => (params as { id: string }).id);

  await act(async () => {
    router.push('/topic-detail?id=2');
    router.push('/topic-detail?id=2');
  });
  await open(2);
  expect(opened()).toEqual(['1', '2']);
  await open(1);
  await open(1);
  expect(opened()).toEqual(['1', '2', '1']);
  await act(async () => router.back());
  await open(2);
  expect(opened()).toEqual(['1', '2']);
});
