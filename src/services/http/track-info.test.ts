import { getTrackInfo, setOAID } from './track-info';

jest.mock('@/settings', () => ({
  ...jest.requireActual('@/settings'),
  PUBLIC_IP_SERVICES: [
    { url: 'one', format: 'text' },
    { url: 'two', format: 'text' },
    { url: 'three', format: 'json' },
    { url: 'four', format: 'json' },
  ],
}));

// No encryption, so that the tests can read the result.
jest.mock('./payload-cipher', () => ({ encrypt: (text: string) => text }));

const fetchMock = jest.fn<Promise<Response>, [string]>();

function startAgain(answers: string[]): typeof import('./public-ip') {
  global.fetch = fetchMock as unknown as typeof fetch;
  fetchMock.mockReset();
  for (const answer of answers) fetchMock.mockResolvedValueOnce(new Response(answer));
  fetchMock.mockRejectedValue(new Error('offline'));
  jest.resetModules();
  return jest.requireActual('./public-ip');
}

test.each([
  ['a line break after it', ['203.0.113.7\n'], '203.0.113.7', 1],
  ['a group above 255', ['999.1.1.1'], '999.1.1.1', 1],
  ['pages, IPv6 and five groups before it', ['<html>', '::1', '{"ip":"1.2.3.4"}'], '1.2.3.4', 3],
  ['no JSON from the last', ['1.2.3.4.5', '', 'x', '<html>'], '', 4],
])('finds the public IP address: %s', async (_, answers, address, asked) => {
  const { fetchPublicIP, getPublicIPCached } = startAgain(answers);
  await expect(Promise.all([fetchPublicIP(), fetchPublicIP()])).resolves.toEqual([
    address,
    address,
  ]);
  expect(fetchMock).toHaveBeenCalledTimes(asked);
  expect(getPublicIPCached()).toBe(address);
});

test('an advertising identifier that is set while the data is being collected is not lost', async () => {
  startAgain([]);
  const early = getTrackInfo();
  setOAID('oaid-1');
  await early;
  const kept = await getTrackInfo();
  expect(JSON.parse(kept)).toMatchObject({ OAID: 'oaid-1', OS_TYPE: 'android' });
  setOAID('');
  await expect(getTrackInfo()).resolves.toBe(kept);
  setOAID('oaid-2');
  expect(JSON.parse(await getTrackInfo())).toHaveProperty('OAID', 'oaid-2');
});
