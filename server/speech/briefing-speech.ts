import type { DailyVoiceInfo, TidewickDaily } from '@/services/api/types/daily';

import { ORIGIN } from '../origin';
import { sentencesOf } from '../world/document';

import { textToSpeech, type Speech } from './voice';

const entriesOf = ({ blocks }: TidewickDaily) =>
  (blocks ?? []).flatMap(({ contents }) =>
    (contents ?? []).flatMap(({ entry_list }) => entry_list ?? []),
  );

/**
 * The speech contains the lead of each entry, and one more sentence for the first entry of each
 * block.
 */
async function synthesizeBriefing(daily: TidewickDaily) {
  const firstEntries = new Set(
    (daily.blocks ?? []).map(({ contents }) => contents?.[0]?.entry_list?.[0]),
  );
  const lines = entriesOf(daily).map((entry) => {
    const extraSentence = firstEntries.has(entry)
      ? (sentencesOf(entry.content ?? '')[0] ?? '')
      : '';
    return { entry, text: `${entry.bold_content ?? ''}${extraSentence}` };
  });
  const spoken = await Promise.all(lines.map(({ text }) => textToSpeech(text)));
  let end = 0;
  return lines.map((line, index) => {
    const { mp3, milliseconds } = spoken[index] as Speech;
    const start = end;
    end += milliseconds;
    return { ...line, mp3, start, end };
  });
}

/** The URL and duration of a finished briefing's audio, and its text with timestamps. */
export async function briefingVoice(
  daily: TidewickDaily,
): Promise<Pick<DailyVoiceInfo, 'play_address' | 'total_duration' | 'voice_to_text_infos'>> {
  const lines = await synthesizeBriefing(daily);
  return {
    play_address: `${ORIGIN}/audio/${daily.daily_id}.mp3`,
    total_duration: Math.round(lines.at(-1)?.end ?? 0),
    voice_to_text_infos: lines.map(({ entry, text, start, end }) => ({
      content: text,
      clip_start: Math.round(start),
      clip_end: Math.round(end),
      entry_id: entry.entry_id,
      entry_type: entry.entry_type,
    })),
  };
}

/** The audio file at `play_address`. */
export const briefingFile = async (daily: TidewickDaily) =>
  new Uint8Array(Buffer.concat((await synthesizeBriefing(daily)).map(({ mp3 }) => mp3)));
