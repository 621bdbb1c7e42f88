/** @jest-environment node */
import type { DailyVoiceInfo } from '@/services/api/types/daily';

import { createServer } from '../create-server';
import { TestClient } from '../test-client';
import { stripHighlights } from '../world/text';

const server = createServer();
let client: TestClient;

beforeAll(async () => {
  // The tests wait for the complete streams, so the model's pace is set to zero before any
  // request.
  server.control.setModelPace(0);
  client = new TestClient(server);
  await client.login();
});

const MP3_FRAME = [0xff, 0xf3];

test('an article is read out sentence by sentence, each with its text and time', async () => {
  // An article without a source also passes this filter, because only a truthy foreign flag
  // rejects one.
  const article = server.world.articles.find(({ source }) => !source?.foreign);
  const response = await server.app.request('/api/tidewick/v1/entry/voice/get', {
    method: 'POST',
    headers: client.headers,
    body: JSON.stringify({ entry_id: article?.id, entry_type: '7', play_channel: false }),
  });
  const lines = (await response.text()).split('\n').filter((line) => line.startsWith('data:'));
  expect(lines.pop()).toBe('data: [DONE]');
  // Cutting five characters removes the "data:" prefix. The first event holds the sentences and
  // the estimated duration, and the later ones hold the audio pieces.
  const [start, ...events] = lines.map((line) => JSON.parse(line.slice(5)));
  const pieces = events.flatMap(({ data }) => data.voice_to_text_infos);
  expect(pieces.map(({ content }) => content)).toEqual(start.content.map(stripHighlights));
  pieces.forEach(({ clip_start = 0, clip_end, audio_base64 }, index) => {
    const bytes = Buffer.from(audio_base64, 'base64');
    expect([...bytes.subarray(0, 2)]).toEqual(MP3_FRAME);
    // The clips must join without gaps: each starts where the one before it ended, and the first
    // at 0. The default above covers a clip_start that is missing because it is zero.
    expect(clip_start).toBe(pieces[index - 1]?.clip_end ?? 0);
    expect(clip_end - clip_start).toBeGreaterThan(500);
  });
  const length = pieces.at(-1).clip_end;
  // The estimate may miss by less than a fifth: for 60000 ms of speech, by less than 12000 ms.
  expect(Math.abs(start.estimated_duration - length)).toBeLessThan(length / 5);
});

test('a briefing’s audio file supports byte ranges, and its text has the right duration', async () => {
  const { data } = await client.call('tidewick_daily/list', {});
  const call = { daily_id: data.daily_list[0].daily_id };
  const voice: DailyVoiceInfo = (await client.call('tidewick_daily/get_voice_info', call)).data;
  const { play_address = '', total_duration, voice_to_text_infos = [] } = voice;
  expect(voice_to_text_infos.length).toBeGreaterThan(3);
  expect(voice_to_text_infos.at(-1)?.clip_end).toBe(total_duration);

  // The address is absolute, but the app is called in process, so only the path is used.
  const load = (headers = {}) => server.app.request(new URL(play_address).pathname, { headers });
  const whole = new Uint8Array(await (await load()).arrayBuffer());
  expect([...whole.subarray(0, 2)]).toEqual(MP3_FRAME);
  const part = await load({ Range: 'bytes=1000-1999' });
  expect([part.status, part.headers.get('Content-Range')]).toEqual([
    206,
    `bytes 1000-1999/${whole.length}`,
  ]);
  // The end of a byte range is inclusive and that of slice is exclusive, so 1000-1999 and
  // slice(1000, 2000) are the same 1000 bytes.
  expect(new Uint8Array(await part.arrayBuffer())).toEqual(whole.slice(1000, 2000));
  // Offsets count from zero, so a range that starts at the length lies just past the last byte and
  // can't be satisfied.
  expect((await load({ Range: `bytes=${whole.length}-` })).status).toBe(416);
});
