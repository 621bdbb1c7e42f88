import { ApiError } from '@/services/http/errors';
import { openEventStream } from '@/services/http/event-stream';

import type { EntryVoiceRequest, VoiceAudioChunk, VoiceStreamMetadata } from './types/voice';

interface VoicePacket {
  code?: number;
  msg?: string;
  estimated_duration?: number;
  format?: string;
  sample_rate?: number;
  content?: string[];
  data?: {
    voice_to_text_infos?: {
      clip_start?: number;
      clip_end: number;
      content?: string;
      audio_base64?: string;
    }[];
  };
}

export interface VoiceStreamHandlers {
  /** Called at most once, normally before the first audio chunk. */
  onMetadata: (metadata: VoiceStreamMetadata) => void;
  onAudioChunk: (chunk: VoiceAudioChunk) => void;
  /** Unless it is aborted, the stream ends with either `onComplete` or `onError`. */
  onComplete: () => void;
  onError: (error: Error) => void;
}

export interface VoiceStream {
  /** No handler is called after it. */
  abort(): void;
}

/**
 * Whether the last response had the end marker. The marker is optional, so a response without it
 * counts as interrupted only right after one that had it. If the server has stopped sending it, the
 * player's retry completes the speech.
 */
let sendsEndMarker = false;

/** Streams an article's summary and key points as speech. */
export function streamEntryVoice(
  { entryId, entryType, channelId, playChannel = false }: EntryVoiceRequest,
  { onMetadata, onAudioChunk, onComplete, onError }: VoiceStreamHandlers,
): VoiceStream {
  const body = {
    entry_id: entryId,
    entry_type: entryType,
    channel_id: channelId,
    play_channel: playChannel,
  };
  let hasMetadata = false;
  let hasFailed = false;
  let isAborted = false;

  const fail = (error: Error) => {
    hasFailed = true;
    onError(error);
  };
  const onPacket = (packet: unknown) => {
    const { code = -1, msg, data, ...metadata } = packet as VoicePacket;
    if (code !== 0) {
      abort();
      fail(new ApiError(code, msg || 'API error'));
      return;
    }
    if (!hasMetadata && metadata.estimated_duration) {
      hasMetadata = true;
      onMetadata({
        estimatedDuration: metadata.estimated_duration,
        format: metadata.format ?? 'pcm',
        sampleRate: metadata.sample_rate || 22050,
        content: metadata.content ?? [],
      });
    }
    for (const piece of data?.voice_to_text_infos ?? []) {
      if (isAborted) return;
      onAudioChunk({
        clipStart: piece.clip_start ?? 0,
        clipEnd: piece.clip_end,
        content: piece.content ?? '',
        audioBase64: piece.audio_base64 ?? '',
      });
    }
  };
  const onEnd = (hasEndMarker: boolean) => {
    if (hasFailed) return;
    const isComplete = hasEndMarker || !sendsEndMarker;
    sendsEndMarker = hasEndMarker;
    if (isComplete) onComplete();
    else fail(new Error('Network error'));
  };
  const stop = openEventStream(
    '/api/tidewick/v1/entry/voice/get',
    body,
    { onPacket, onError: fail, onEnd },
    '[Speech]',
  );
  function abort() {
    isAborted = true;
    stop();
  }
  return { abort };
}
