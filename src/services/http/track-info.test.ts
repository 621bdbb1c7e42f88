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

function restart(responses: string[]): typeof import('./public-ip') {
  global.fetch = fetchMock as unknown as typeof fetch;
  fetchMock.mockReset();
  for (const response of responses) fetchMock.mockResolvedValueOnce(new Response(response));
  fetchMock.mockRejectedValue(new Error('offline'));
  jest.resetModules();
  return jest.requireActual('./public-ip');
}

test.each([
  ['followed by a line break', ['203.0.113.7\n'], '203.0.113.7', 1],
  ['with a number above 255', ['999.1.1.1'], '999.1.1.1', 1],
  ['after a web page and an IPv6 address', ['<html>', '::1', '{"ip":"1.2.3.4"}'], '1.2.3.4', 3],
  ['empty if no service returns one', ['1.2.3.4.5', '', 'x', '<html>'], '', 4],
])('finds the public IP address: %s', async (_, responses, address, requestCount) => {
  const { fetchPublicIP, getPublicIPCached } = restart(responses);
  await expect(Promise.all([fetchPublicIP(), fetchPublicIP()])).resolves.toEqual([
    address,
    address,
  ]);
  expect(fetchMock).toHaveBeenCalledTimes(requestCount);
  expect(getPublicIPCached()).toBe(address);
});

test('an advertising identifier that is set while the data is being collected is not lost', async () => {
  restart([]);
  const early = getTrackInfo();
  setOAID('oaid-1');
  await early;
  const trackInfo = await getTrackInfo();
  expect(JSON.parse(trackInfo)).toMatchObject({ OAID: 'oaid-1', OS_TYPE: 'android' });
  setOAID('');
  await expect(getTrackInfo()).resolves.toBe(trackInfo);
  setOAID('oaid-2');
  expect(JSON.parse(await getTrackInfo())).toHaveProperty('OAID', 'oaid-2');
});
