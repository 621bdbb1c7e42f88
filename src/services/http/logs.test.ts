/*
 * Checks that network logging stays silent and that a rendered record shows no complete token.
 */
import { logRequest, renderRecord, setNetworkLogEnabled } from './logs';

// Storing the switch as true has no effect, because `isNetworkLogEnabled` doesn't read it.
test('prints nothing, even if logging is switched on', async () => {
  const print = jest.spyOn(console, 'log').mockImplementation();
  await setNetworkLogEnabled(true);
  await logRequest('GET', 'https://api.test', {}, undefined);
  expect(print).not.toHaveBeenCalled();
});

test('a formatted record contains no token', () => {
  const text = renderRecord({
    timestamp: '2026-01-01T00:00:00.000Z',
    type: 'response',
    url: 'https://api.test',
    headers: { 'Access-Token': 'abcdefghijkl', 'Auth-Token': 'short' },
    responseData: { data: { access_token: 'secret-of-the-response' } },
    duration: 1200,
  });
  // The first token has 12 characters and keeps its ends; `short` has only five and is masked
  // entirely.
  expect(text).toContain('"Access-Token": "abcd***ijkl"');
  expect(text).toContain('"Auth-Token": "***"');
  expect(text).not.toContain('secret-of-the-response');
  expect(text).toContain('[warning] Duration: 1200ms');
});
