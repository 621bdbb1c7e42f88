import type { VoiceStream } from '@/services/api/voice-stream';

import { openSpeech, type SpeechEvent, type TtsSource } from './tts-source';
import type { PlayerTrack } from './types';

/** The speech of the next track, which keeps what arrives until the track's turn comes. */
export class PrefetchedTts {
  private buffered: SpeechEvent[] = [];
  private subscription: VoiceStream | null = null;
  private sink = (event: SpeechEvent): void => void this.buffered.push(event);

  constructor(readonly track: PlayerTrack) {}

  get trackId(): string {
    return this.track.id;
  }

  /** It broke off while it waited; by the time of its track the network or the login may be back. */
  get hasFailed(): boolean {
    return this.buffered.some(({ type }) => type === 'error');
  }

  start(): void {
    this.subscription = openSpeech(this.track, (event) => this.sink(event));
  }

  /** Hands over the stream with all it has brought, and resolves when that has been taken. */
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

/** Names the next track, once, when enough of the current one has been heard. Times are seconds. */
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
