import { buildDailyPlayerTrack, resolveDailyVoiceAction } from './daily-audio';

const date = new Date(2026, 0, 5, 23);
const line = { content: '早上好', clip_start: 500, clip_end: 900 };
const build = (total_duration?: number) =>
  buildDailyPlayerTrack({
    dailyId: 'd',
    date,
    voiceInfo: { total_duration, voice_to_text_infos: [{ ...line, entry_type: 7 }, line] },
    fallbackSurfaceUrl: 'cover.jpg',
  });

test.each([
  [10_000, 10_000, 500, 900],
  [10_001, 10.001, 0.5, 0.9],
  [undefined, 0, 500, 900],
])('derives the unit of all times from a total of %s', (total, duration, clipStart, clipEnd) => {
  const track = build(total);
  expect(track).toMatchObject({ title: '01/05专属日报', artwork: 'cover.jpg', duration });
  expect(track.subtitles).toMatchObject([{ clipStart, clipEnd, entryType: '7' }, {}]);
  expect(track.subtitles?.[1]?.entryType).toBeUndefined();
});

test.each([
  [undefined, 'generating'],
  [{ status: 0, play_address: '' }, 'generating'],
  [{ status: 1, play_address: 'a' }, 'generating'],
  [{ status: 4, play_address: 'a' }, 'unsupported'],
  [{ status: 0, play_address: 'a' }, 'play'],
  [{ play_address: 'a' }, 'play'],
])('%j results in "%s"', (voiceInfo, type) => {
  expect(resolveDailyVoiceAction(voiceInfo)).toEqual({ type });
});
