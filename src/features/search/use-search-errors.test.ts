import { renderHook } from '@testing-library/react-native';

import { ApiError } from '@/services/http/errors';
import { toast } from '@/ui/toast';

import { useSearchErrors } from './use-search-errors';

type Detection = Parameters<typeof useSearchErrors>[1];

const BAD_LINK = 300014;
const toastText = jest.spyOn(toast, 'text');
beforeEach(() => toastText.mockClear());

function countToasts(code: number, ...detections: Detection[]) {
  const error = new ApiError(code, '');
  const { rerender } = renderHook((detection: Detection) => useSearchErrors(error, detection), {
    initialProps: detections[0]!,
  });
  for (const detection of detections) rerender(detection);
  return toastText.mock.calls.length;
}

const polling: Detection = { parseOutcome: 'polling', modalVisible: false };

test.each([
  ['a plain word', BAD_LINK, [polling, { parseOutcome: 'not_link', modalVisible: false }], 1],
  [
    'a link whose modal shows the error',
    BAD_LINK,
    [
      polling,
      { parseOutcome: 'failed', modalVisible: true },
      { parseOutcome: 'idle', modalVisible: false },
    ],
    0,
  ],
  ['an error unrelated to links', 500, [polling, polling], 1],
  ['an expired login without an open login screen', 998, [polling], 1],
] satisfies [string, number, Detection[], number][])(
  'shows the right number of toasts for %s',
  (_name, code, detections, times) => {
    expect(countToasts(code, ...detections)).toBe(times);
  },
);
