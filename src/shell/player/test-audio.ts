import type { AudioPlayerEvents, AudioPlayerModule } from '@/platform/audio/audio-player-module';
import type { EntryVoiceRequest } from '@/services/api/types/voice';
import type { VoiceStreamHandlers } from '@/services/api/voice-stream';

import type { PlayerTrack } from './types';

type EventName = keyof AudioPlayerEvents;
type Operation = Exclude<keyof AudioPlayerModule, 'addListener'>;

const handlers: { name: EventName; handler: (event: never) => void }[] = [];

/** All calls of the fake audio player with their arguments, oldest first. */
export const audioCalls: [Operation, ...unknown[]][] = [];

/** Emits an event of the fake audio player. */
export function emit<N extends EventName>(name: N, event: AudioPlayerEvents[N]): void {
  handlers
    .filter((subscription) => subscription.name === name)
    .forEach(({ handler }) => handler(event as never));
}

const responses = new Map<Operation, () => Promise<void>>();

/** Sets the fake audio player's response to `operation`. */
export const mockAudioResponse = (operation: Operation, respond: () => Promise<void>) =>
  void responses.set(operation, respond);

/**
 * Replaces `platform/audio/audio-player`. Accepts every call, and emits only the events that a test
 * emits.
 */
export const AudioPlayer = new Proxy({} as AudioPlayerModule, {
  get(_, property) {
    if (property === 'addListener') {
      return (name: EventName, handler: (event: never) => void) => {
        const subscription = { name, handler };
        handlers.push(subscription);
        return { remove: () => void handlers.splice(handlers.indexOf(subscription), 1) };
      };
    }
    const operation = property as Operation;
    return async (...args: unknown[]) => {
      audioCalls.push([operation, ...args]);
      await responses.get(operation)?.();
    };
  },
});

interface FakeStream extends VoiceStreamHandlers {
  request: EntryVoiceRequest;
  isAborted: boolean;
}

/** The speech streams that were requested, oldest first. */
export const streams: FakeStream[] = [];

/** Replaces `services/api/voice-stream`. */
export function streamEntryVoice(request: EntryVoiceRequest, streamHandlers: VoiceStreamHandlers) {
  const stream = { ...streamHandlers, request, isAborted: false };
  streams.push(stream);
  return { abort: () => void (stream.isAborted = true) };
}

export function resetAudio(): void {
  audioCalls.length = 0;
  streams.length = 0;
  responses.clear();
}

export const speechTrack = (entryId: string): PlayerTrack => ({
  id: `tts_${entryId}`,
  sourceType: 'tts',
  title: entryId,
  ttsPayload: { entryId, entryType: '7', channelId: 'c' },
});

export const fileTrack = (id: string): PlayerTrack => ({
  id,
  sourceType: 'pregenerated',
  title: id,
  audioUrl: `https://audio.example/${id}.mp3`,
});
