import type { VoiceStream } from '@/services/api/voice-stream';
import { isRefusal } from '@/services/http/errors';

import { openSpeech, type SpeechEvent, type TtsSource } from './tts-source';
import type { PlayerTrack } from './types';

/** The speech of the next track. Stores everything that arrives before the track starts. */
export class PrefetchedTts {
  private buffered: SpeechEvent[] = [];
  private subscription: VoiceStream | null = null;
  private sink = (event: SpeechEvent): void => void this.buffered.push(event);

  constructor(readonly track: PlayerTrack) {}

  get trackId(): string {
    return this.track.id;
  }

  /**
   * Whether the stream failed before its track started. The track then opens a new stream, because
   * the network or the login may be back.
   */
  get hasFailed(): boolean {
    return this.buffered.some(({ type }) => type === 'error');
  }

  /** Whether the request failed without any response from the server, for example in a tunnel. */
  get hasNoResponse(): boolean {
    const [first] = this.buffered;
    return first?.type === 'error' && !isRefusal(first.error);
  }

  start(): void {
    this.subscription = openSpeech(this.track, (event) => this.sink(event));
  }

  /**
   * Passes the stream to `source`, with all events received so far. Resolves when `source` has
   * processed those.
   */
  attachTo(source: TtsSource): Promise<void> {
    let chain = Promise.resolve();
    this.sink = (event) => {
      chain = chain
        .then(() => source.injectEvent(event))
        .catch((error) => console.warn('[PrefetchedTts] inject failed', error));
    };
    this.buffered.forEach(this.sink);
    this.buffered = [];
    source.adoptSubscription(this.subscription);
    this.subscription = null;
    return chain;
  }

  abort(): void {
    this.subscription?.abort();
    this.subscription = null;
    this.buffered = [];
    this.sink = () => {};
  }
}

const SHORT_TRACK = 30;

/**
 * Calls `onPrefetch` with the next track as soon as enough of the current one has played, but only
 * once for each next track. Times are in seconds.
 */
export class Prefetcher {
  private readonly prefetched = new Set<string>();

  constructor(private readonly onPrefetch: (track: PlayerTrack) => void) {}

  onProgressUpdate(
    position: number,
    duration: number,
    queue: readonly PlayerTrack[],
    currentIndex: number,
  ): void {
    if (duration <= 0) return;
    if (position / duration < (duration <= SHORT_TRACK ? 0.5 : 0.6)) return;
    const next = queue[currentIndex + 1];
    if (!next || this.prefetched.has(next.id)) return;
    this.prefetched.add(next.id);
    this.onPrefetch(next);
  }

  reset(): void {
    this.prefetched.clear();
  }
}
