import { AudioPlayer } from '@/platform/audio/audio-player';
import type { VoiceAudioChunk, VoiceStreamMetadata } from '@/services/api/types/voice';
import { streamEntryVoice, type VoiceStream } from '@/services/api/voice-stream';
import { isAuthFailure, isBusy, isRefusal } from '@/services/http/errors';

import { usePlayerStore } from './player-store';
import { SubtitleMapper } from './subtitle-mapper';
import { trackMetadata } from './tracks';
import type { PlayerTrack } from './types';

/**
 * An event of a speech stream. Events that arrive before the track starts are stored and replayed.
 */
export type SpeechEvent =
  | { type: 'metadata'; meta: VoiceStreamMetadata }
  | { type: 'chunk'; chunk: VoiceAudioChunk }
  | { type: 'complete' }
  | { type: 'error'; error: Error };

/** Requests a track's speech and passes each event of the stream to `onEvent`. */
export function openSpeech(
  { ttsPayload }: PlayerTrack,
  onEvent: (event: SpeechEvent) => void,
): VoiceStream | null {
  if (!ttsPayload) {
    onEvent({ type: 'error', error: new Error('The track has nothing to speak') });
    return null;
  }
  return streamEntryVoice(ttsPayload, {
    onMetadata: (meta) => onEvent({ type: 'metadata', meta }),
    onAudioChunk: (chunk) => onEvent({ type: 'chunk', chunk }),
    onComplete: () => onEvent({ type: 'complete' }),
    onError: (error) => onEvent({ type: 'error', error }),
  });
}

/**
 * The speech of the current track. Passes the stream to the audio player and updates the subtitles.
 * After `abort()` it changes neither, even if a response arrives late.
 */
export class TtsSource {
  readonly sessionId: string;
  private subscription: VoiceStream | null = null;
  private mapper: SubtitleMapper | null = null;
  private metadata: VoiceStreamMetadata | null = null;
  private isAborted = false;
  /** Whether the stream was interrupted. The part that has arrived may still be playing. */
  hasFailed = false;

  constructor(readonly track: PlayerTrack) {
    this.sessionId = `tts-${track.id}-${Date.now()}`;
  }

  start(): void {
    this.subscription = openSpeech(this.track, (event) => {
      this.injectEvent(event).catch((error) => {
        if (!this.isAborted) console.warn('[TtsSource]', event.type, 'failed', error);
      });
    });
  }

  abort(): void {
    this.isAborted = true;
    this.subscription?.abort();
    this.subscription = null;
  }

  /** Takes over a stream that was opened before its track started. */
  adoptSubscription(subscription: VoiceStream | null): void {
    if (this.isAborted) subscription?.abort();
    else this.subscription = subscription;
  }

  /** Calls the audio player before any `await`, so that the events keep the stream's order. */
  async injectEvent(event: SpeechEvent): Promise<void> {
    if (this.isAborted) return;
    switch (event.type) {
      case 'metadata':
        return this.handleMetadata(event.meta);
      case 'chunk':
        return this.handleAudioChunk(event.chunk);
      case 'complete':
        return this.handleComplete();
      case 'error':
        this.hasFailed = true;
        return this.handleError(event.error);
    }
  }

  private async handleMetadata(metadata: VoiceStreamMetadata): Promise<void> {
    this.metadata = metadata;
    this.mapper = new SubtitleMapper(metadata.content);
    await AudioPlayer.prepareAudioStream({
      sessionId: this.sessionId,
      format: 'mp3',
      sampleRate: metadata.sampleRate,
      channels: 1,
      estimatedDurationMs: metadata.estimatedDuration,
      trackMetadata: trackMetadata(this.track),
    });
    if (this.isAborted) return;
    // Speech that is requested again resumes at the position where it was interrupted.
    const { position, setProgress } = usePlayerStore.getState();
    setProgress(position, metadata.estimatedDuration / 1000);
    this.showSubtitles();
  }

  private async handleAudioChunk(chunk: VoiceAudioChunk): Promise<void> {
    const { audioBase64, clipStart, clipEnd, content } = chunk;
    const enqueued =
      audioBase64 && AudioPlayer.enqueueAudioChunk(this.sessionId, audioBase64, clipStart, clipEnd);
    // Update the subtitles before the `await`: the audio player may accept the chunks in another
    // order.
    const line = content && this.mapper?.processChunk(clipStart, clipEnd, content);
    if (line) this.showSubtitles();
    try {
      await enqueued;
    } catch (error) {
      console.warn('[TtsSource] enqueueAudioChunk failed', error);
    }
  }

  private async handleComplete(): Promise<void> {
    if (this.mapper && this.metadata) {
      this.mapper.finalize(this.metadata.estimatedDuration);
      this.showSubtitles();
    }
    await AudioPlayer.finalizeAudioStream(this.sessionId);
    if (!this.isAborted) usePlayerStore.getState().setTtsStreamReady(true);
  }

  private async handleError(error: Error): Promise<void> {
    // If the login has ended, the article can be heard after the next login, so don't skip it.
    const refusesArticle = isRefusal(error) && !isAuthFailure(error);
    await AudioPlayer.errorAudioStream(this.sessionId, {
      code: 'sse_network_error',
      message: error.message,
      ...(refusesArticle && { isRefusal: true }),
      ...(isBusy(error) && { isBusy: true }),
    });
  }

  private showSubtitles(): void {
    if (this.mapper) usePlayerStore.getState().updateSubtitleTimings(this.mapper.getAllSections());
  }
}
