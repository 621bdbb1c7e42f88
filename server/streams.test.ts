/** @jest-environment node */
import { createServer } from './create-server';
import { TestClient } from './test-client';

const server = createServer();
const KEY_POINTS_PATH = '/api/tidewick/v1/model/smart_outline';
let client: TestClient;

beforeEach(async () => {
  server.control.reset();
  server.control.setModelPace(0);
  client = new TestClient(server);
  await client.login();
});

const firstArticle = () => server.world.articles[0]?.id ?? '';
const start = async (path: string, entryId: string) =>
  server.app.request(path, {
    method: 'POST',
    headers: client.headers,
    body: JSON.stringify({ entry_id: entryId, entry_type: 7, media_type: 0 }),
  });
/**
 * Each data line must be JSON here: a closing [DONE] line, as in the voice stream, would make
 * JSON.parse throw.
 */
const packetsIn = (text: string) =>
  text
    .split('\n')
    .filter((line) => line.startsWith('data:'))
    .map((line) => JSON.parse(line.slice(5)).data);

/**
 * Reads until the body ends or fails. The chunks that came before a failure are kept, so a test
 * can check how much got through.
 */
async function bytesOf(response: Response) {
  const chunks: Uint8Array[] = [];
  try {
    for await (const chunk of response.body as unknown as AsyncIterable<Uint8Array>) {
      chunks.push(chunk);
    }
    return { chunks, isBroken: false };
  } catch {
    return { chunks, isBroken: true };
  }
}

test('a stream arrives in pieces, and can drop, stall and split characters', async () => {
  const whole = await (await start(KEY_POINTS_PATH, firstArticle())).text();
  expect(packetsIn(whole).length).toBeGreaterThan(20);

  server.control.disturbStream(KEY_POINTS_PATH, 'break', 5);
  const broken = await bytesOf(await start(KEY_POINTS_PATH, firstArticle()));
  expect(broken.isBroken).toBe(true);
  expect(packetsIn(Buffer.concat(broken.chunks).toString())).toHaveLength(5);

  server.control.disturbStream(KEY_POINTS_PATH, 'tear');
  const { chunks } = await bytesOf(await start(KEY_POINTS_PATH, firstArticle()));
  // Each chunk is decoded alone, so a character whose bytes are split between two chunks shows up
  // as U+FFFD. A Chinese character usually has three bytes in UTF-8.
  expect(chunks.some((chunk) => Buffer.from(chunk).toString().includes('\uFFFD'))).toBe(true);
  // Joining the bytes before decoding restores the split characters, so nothing was lost.
  expect(Buffer.concat(chunks).toString()).toBe(whole);

  const release = server.control.disturbStream(KEY_POINTS_PATH, 'stall', 3);
  let isOver = false;
  const stalled = start(KEY_POINTS_PATH, firstArticle()).then((response) => response.text());
  void stalled.then(() => (isOver = true));
  // With a model pace of zero, 60 ms give a stream that doesn't stall time to finish, which would
  // set isOver and fail the next check.
  await new Promise((resolve) => setTimeout(resolve, 60));
  expect(isOver).toBe(false);
  release();
  // After the release, the stalled stream must continue to its end with nothing missing or
  // repeated.
  expect(await stalled).toBe(whole);

  server.control.fail(KEY_POINTS_PATH, { code: 500001, msg: '模型繁忙' });
  const refused = await start(KEY_POINTS_PATH, firstArticle());
  // The refusal has HTTP status 200, and only the code in the JSON body tells that the call
  // failed.
  expect([refused.status, await refused.json()]).toEqual([
    200,
    { code: 500001, msg: '模型繁忙', data: null },
  ]);
});
