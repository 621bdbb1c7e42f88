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
    'a link whose window tells of it',
    BAD_LINK,
    [
      polling,
      { parseOutcome: 'failed', modalVisible: true },
      { parseOutcome: 'idle', modalVisible: false },
    ],
    0,
  ],
  ['a refusal that has nothing to do with links', 500, [polling, polling], 1],
  ['an ended login, without the question for another', 998, [polling], 1],
] satisfies [string, number, Detection[], number][])(
  'a refused search for %s is told as often as it should be',
  (_name, code, course, times) => {
    expect(refuse(code, ...course)).toBe(times);
  },
);
