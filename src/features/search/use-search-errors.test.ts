import { renderHook } from '@testing-library/react-native';

import { ApiError } from '@/services/http/errors';
import { toast } from '@/ui/toast';

import { useSearchErrors } from './use-search-errors';

type Detection = Parameters<typeof useSearchErrors>[1];

const BAD_LINK = 300014;
const told = jest.spyOn(toast, 'text');
beforeEach(() => told.mockClear());

function refuse(code: number, ...course: Detection[]) {
  const error = new ApiError(code, '');
  const { rerender } = renderHook((detection: Detection) => useSearchErrors(error, detection), {
    initialProps: course[0]!,
  });
  for (const detection of course) rerender(detection);
  return told.mock.calls.length;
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
  (_name, code, course, times) => {
    expect(refuse(code, ...course)).toBe(times);
  },
);
