import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { setPostHogClient } from '@/services/http/analytics-client';

import { analytics, AnalyticsContext } from './analytics';
import { ErrorBoundary } from './ErrorBoundary';

test('a render error is reported once, and a retry renders the screen again', () => {
  jest.spyOn(console, 'error').mockImplementation();
  const capture = jest.fn();
  setPostHogClient({ capture } as never);
  let broken = true;
  function Page() {
    if (broken) throw new TypeError('no such channel');
    return <Text>频道</Text>;
  }
  render(
    <AnalyticsContext value={analytics}>
      <ErrorBoundary>
        <Page />
      </ErrorBoundary>
    </AnalyticsContext>,
  );
  screen.getByText('小芯加载页面失败');
  expect(capture).toHaveBeenCalledTimes(1);
  expect(capture).toHaveBeenCalledWith('$exception', {
    $exception_message: 'no such channel',
    $exception_type: 'TypeError',
    $exception_stack_trace_raw: expect.stringContaining('no such channel'),
    componentStack: expect.stringContaining('Page'),
  });

  broken = false;
  fireEvent.press(screen.getByText('重试'));
  screen.getByText('频道');
});
