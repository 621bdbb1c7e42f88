import type { NetworkLogRecord } from '@/services/http/logs';

import {
  clampYRatio,
  DEFAULT_BALL_POSITION,
  normalizePosition,
  resolveSide,
  yRatioToY,
} from './ball-geometry';
import { buildCurlCommand } from './curl-command';
import { parseNetworkLog } from './network-log';

test.each([
  [
    { yRatio: 2, side: 'up' },
    { yRatio: 1, side: 'right' },
  ],
  [
    { yRatio: -1, side: 'left' },
    { yRatio: 0, side: 'left' },
  ],
  [{ yRatio: '0.5', side: 'left' }, DEFAULT_BALL_POSITION],
  [null, DEFAULT_BALL_POSITION],
  [[], DEFAULT_BALL_POSITION],
])('the stored position %j is normalized to %j', (stored, position) => {
  expect(normalizePosition(stored)).toEqual(position);
});

test('the button stays inside the window wherever it is dropped', () => {
  expect([173, 174].map((x) => resolveSide(x, 400))).toEqual(['left', 'right']);
  // The system bars take 40 at the top and 20 at the bottom of a window that is 800 high.
  const ratios = [-500, 40, 384, 728, 2000].map((y) => clampYRatio(y, 40, 20, 800));
  expect(ratios).toEqual([0, 0, 0.5, 1, 1]);
  expect(ratios.map((ratio) => yRatioToY(ratio, 40, 20, 800))).toEqual([40, 40, 384, 728, 728]);
  expect([clampYRatio(30, 40, 20, 90), yRatioToY(1, 40, 20, 90)]).toEqual([0, 40]);
});

const request = (more: object) =>
  ({ type: 'request', timestamp: '', url: 'https://a.test/?q=1', ...more }) as NetworkLogRecord;

test.each([
  [{}, `curl -X GET 'https://a.test/?q=1'`],
  [{ method: 'post', body: { a: "it's" } }, `--data '{"a":"it'\\''s"}'`],
  [{ headers: { Accept: '*/*', 'X-A': 'b' } }, `-H 'Accept: */*' -H 'X-A: b'`],
  [{ body: '[FormData]' }, `--data '[FormData]'`],
  [{ body: null }, `--data 'null'`],
  [{ body: '@/etc/passwd' }, `--data-raw '@/etc/passwd'`],
  [{ method: 'get; rm -rf ~' }, `curl -X 'GET; RM -RF ~' `],
])('%j becomes a safe curl command', (more, command) => {
  expect(buildCurlCommand(request(more))).toContain(command);
});

test('parses a log newest first and skips invalid lines', () => {
  expect(parseNetworkLog('{"url":"1"}\n{"url":\nnull\n{"url":"2"}\n')).toEqual([
    { url: '2' },
    { url: '1' },
  ]);
});
