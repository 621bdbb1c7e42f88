import { render } from '@testing-library/react-native';
import { useEffect } from 'react';

import { AnalyticsContext } from '@/shell/analytics/analytics';

import { type CardViewPayload, useCardViewTracking } from './use-card-view-tracking';

/** Like `CardStack`, moves to the new last card when the last one is removed. */
function Stack({ last, onIndexChange }: { last: number; onIndexChange: (index: number) => void }) {
  useEffect(() => onIndexChange(last), [last, onIndexChange]);
  return null;
}

function Page({ cards }: { cards: string[] }) {
  const { onIndexChange } = useCardViewTracking((index) => {
    const source = cards[index];
    return source ? ({ source } as CardViewPayload) : undefined;
  });
  return <Stack last={cards.length - 1} onIndexChange={onIndexChange} />;
}

test('logs the viewing time of a last card that is removed', () => {
  jest.useFakeTimers();
  const capture = jest.fn();
  const analytics = { capture } as never;
  const page = (...cards: string[]) => (
    <AnalyticsContext value={analytics}>
      <Page cards={cards} />
    </AnalyticsContext>
  );
  const { rerender } = render(page('a', 'b'));
  jest.advanceTimersByTime(3000);
  rerender(page('a'));
  expect(capture.mock.calls).toEqual([['card_viewed', { source: 'b', duration: 3000 }]]);
});
