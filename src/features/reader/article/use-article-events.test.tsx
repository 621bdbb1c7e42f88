import { renderHook } from '@testing-library/react-native';
import { useIsFocused } from 'expo-router';
import type { ReactNode } from 'react';

import { AnalyticsContext } from '@/shell/analytics/analytics';

import { readArticleParams } from './article-params';
import { useArticleEvents } from './use-article-events';

jest.mock('expo-router', () => ({ useIsFocused: jest.fn() }));

const capture = jest.fn();
const wrapper = ({ children }: { children: ReactNode }) => (
  <AnalyticsContext value={{ capture } as never}>{children}</AnalyticsContext>
);

test('reports the view once, and the time since opening whenever the screen loses focus', () => {
  jest.useFakeTimers();
  jest.mocked(useIsFocused).mockReturnValue(true);
  const params = readArticleParams({
    entryId: 'e',
    multiId: 'm',
    entryType: '12',
    source: '14',
    channelId: 'c',
  });
  const { result, rerender, unmount } = renderHook(
    ({ title }: { title?: string }) => useArticleEvents(params, title, () => 140),
    { wrapper, initialProps: {} },
  );
  result.current('bookmarked');
  expect(capture).not.toHaveBeenCalled();
  rerender({ title: '旧题' });
  rerender({ title: '题' });
  result.current('bookmarked');

  jest.advanceTimersByTime(1000);
  jest.mocked(useIsFocused).mockReturnValue(false);
  rerender({ title: '题' });
  jest.advanceTimersByTime(1000);
  jest.mocked(useIsFocused).mockReturnValue(true);
  rerender({ title: '题' });
  jest.advanceTimersByTime(1000);
  unmount();
  jest.useRealTimers();

  const entity = { entity_type: 'multi_article', entity_id: 'm', channel_id: 'c' };
  expect(capture.mock.calls).toMatchObject([
    ['content_viewed', { content_entity: entity, referrer: 'custom_brief_detail' }],
    [
      'article_loadpage_interacted',
      { loadpage_action: 'bookmarked', content_entity: { entity_type: 'article' } },
    ],
    ['content_duration', { consume_detail: { duration: 1000, progress: 100 } }],
    ['content_duration', { consume_detail: { duration: 3000 } }],
  ]);
});

test.each([
  [{}, { entryType: 7, entityId: '', source: 1 }],
  [
    { entryId: 'e', entryType: 'x', source: '0' },
    { entryType: 7, entityId: 'e', source: 1 },
  ],
  [{ entryId: 'e', entryType: '7', multiId: 'm' }, { entityId: 'e' }],
  [{ entryId: 'e', entryType: '12', multiId: '' }, { entityId: 'e' }],
])('the route %j reads as %j', (route, expected) => {
  expect(readArticleParams(route)).toMatchObject(expected);
});
