import { fetch } from 'expo/fetch';

import { downloadToCache } from './files';

const mockWrite = jest.fn();
jest.mock('expo/fetch', () => ({ fetch: jest.fn() }));
jest.mock('expo-file-system', () => ({
  Paths: { cache: { uri: 'file:///cache/' } },
  File: jest.fn((uri: string) => ({ uri, write: mockWrite })),
}));

const answer = (bytes: () => Promise<Uint8Array>, headers: Record<string, string>) =>
  jest.mocked(fetch).mockResolvedValueOnce({
    ok: true,
    status: 200,
    headers: new Headers(headers),
    bytes,
  } as never);
const three = async () => new Uint8Array(3);
const load = () => downloadToCache('https://example.com/a.png', 'a.png');

test('only a complete download is written to a file', async () => {
  answer(three, { 'Content-Length': '3' });
  await expect(load()).resolves.toEqual({ status: 200, uri: 'file:///cache/a.png' });
  answer(three, {});
  await load();
  expect(mockWrite).toHaveBeenCalledTimes(2);

  answer(three, { 'Content-Length': '300' });
  await expect(load()).rejects.toThrow('broke off');
  jest.useFakeTimers();
  answer(() => new Promise(() => {}), {});
  const silent = expect(load()).rejects.toThrow();
  await jest.advanceTimersByTimeAsync(60_000);
  await silent;
  expect(mockWrite).toHaveBeenCalledTimes(2);
});
