import { fetch } from 'expo/fetch';

import { downloadToCache } from './files';

const mockWrite = jest.fn();
jest.mock('expo/fetch', () => ({ fetch: jest.fn() }));
jest.mock('expo-file-system', () => ({
  Paths: { cache: { uri: 'file:///cache/' } },
  File: jest.fn((uri: string) => ({ uri, write: mockWrite })),
}));

const mockResponse = (bytes: () => Promise<Uint8Array>, headers: Record<string, string>) =>
  jest.mocked(fetch).mockResolvedValueOnce({
    ok: true,
    status: 200,
    headers: new Headers(headers),
    bytes,
  } as never);
const threeBytes = async () => new Uint8Array(3);
const download = () => downloadToCache('https://example.com/a.png', 'a.png');

test('only a complete download is written to a file', async () => {
  mockResponse(threeBytes, { 'Content-Length': '3' });
  await expect(download()).resolves.toEqual({ status: 200, uri: 'file:///cache/a.png' });
  mockResponse(threeBytes, {});
  await download();
  expect(mockWrite).toHaveBeenCalledTimes(2);

  mockResponse(threeBytes, { 'Content-Length': '300' });
  await expect(download()).rejects.toThrow('broke off');
  jest.useFakeTimers();
  mockResponse(() => new Promise(() => {}), {});
  const stalled = expect(download()).rejects.toThrow();
  await jest.advanceTimersByTimeAsync(60_000);
  await stalled;
  expect(mockWrite).toHaveBeenCalledTimes(2);
});
