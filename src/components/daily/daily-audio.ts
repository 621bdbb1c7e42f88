import { DailyVoiceStatus, type DailyVoiceInfo } from '@/services/api/types/daily';
import { parseThemeColor } from '@/shell/player/tracks';
import type { PlayerTrack } from '@/shell/player/types';
import { twoDigits } from '@/ui/format/time';

/** In seconds. If the total is higher, all times in the server's response are in milliseconds. */
const LONGEST_IN_SECONDS = 10_000;

/** For example "03/07" for March 7. */
export const formatMonthAndDay = (date: Date) =>
  `${twoDigits(date.getMonth() + 1)}/${twoDigits(date.getDate())}`;

interface DailyAudio {
  dailyId: string;
  /** Any time on the day of the briefing. */
  date: Date;
  voiceInfo: DailyVoiceInfo;
  fallbackSurfaceUrl?: string;
}

export function buildDailyPlayerTrack({
  dailyId,
  date,
  voiceInfo,
  fallbackSurfaceUrl,
}: DailyAudio): PlayerTrack {
  const { total_duration: total = 0, voice_to_text_infos: lines } = voiceInfo;
  const toSeconds = (time: number) => (total > LONGEST_IN_SECONDS ? time / 1000 : time);
  return {
    id: dailyId,
    sourceType: 'pregenerated',
    audioUrl: voiceInfo.play_address,
    title: `${formatMonthAndDay(date)}专属日报`,
    artist: '潮芯',
    artwork: voiceInfo.surface_url || fallbackSurfaceUrl,
    duration: toSeconds(total),
    gradientColors: parseThemeColor(voiceInfo.theme_color),
    subtitles: lines?.map(({ content, clip_start, clip_end, entry_id, entry_type }) => ({
      content,
      clipStart: toSeconds(clip_start ?? 0),
      clipEnd: toSeconds(clip_end),
      entryId: entry_id,
      entryType: entry_type === undefined ? undefined : String(entry_type),
    })),
  };
}

/** Decides what happens when the user wants to play a briefing. */
export function resolveDailyVoiceAction(voiceInfo?: DailyVoiceInfo | null): {
  type: 'play' | 'generating' | 'unsupported';
} {
  // Go servers leave out fields with the value 0.
  const { status = DailyVoiceStatus.Completed, play_address } = voiceInfo ?? {};
  if (status === DailyVoiceStatus.Unsupported) return { type: 'unsupported' };
  const isReady = status === DailyVoiceStatus.Completed && play_address;
  return { type: isReady ? 'play' : 'generating' };
}
