import { AppState } from 'react-native';

import { AudioPlayer } from '@/platform/audio/audio-player';
import type { AudioPlayerEvents, QueueTrack } from '@/platform/audio/audio-player-module';
import { onReturnToForeground } from '@/platform/foreground';

import { usePlayerStore } from './player-store';
import { PrefetchedTts, Prefetcher } from './prefetch';
import { insertAt, trackMetadata } from './tracks';
import { TtsSource } from './tts-source';
import type {
  ReportListening,
  PlaybackState,
  PlayerService,
  PlayerTrack,
  QueueOptions,
} from './types';

/**
 * After a seek, the audio player may still report the old position. It is ignored until the new one
 * arrives, but at most this long, in milliseconds.
 */
const SEEK_SETTLE_TIME = 1500;
/** Minimum time between two requests for the rest of interrupted speech, in milliseconds. */
const REFETCH_INTERVAL = 10_000;
/** An article counts as read when this part of its speech has played. */
const READ_THRESHOLD = 0.8;

const PLAYBACK_STATES: Record<string, PlaybackState> = {
  preparing: 'loading',
  seeking: 'loading',
  'seek-pending': 'loading',
  playing: 'playing',
  paused: 'paused',
  ended: 'ended',
  error: 'error',
};

/**
 * Controls all playback. It keeps the queue and mirrors it in `AudioPlayer`, opens the speech
 * streams of TTS tracks, and updates `usePlayerStore`, which the UI shows. Timers stop while the
 * app is in the background, so everything that must continue there is triggered by events of the
 * audio player.
 */
export class AudioPlayerService implements PlayerService {
  private currentTtsSource: TtsSource | null = null;
  private warmPrefetch: PrefetchedTts | null = null;
  private readonly prefetcher = new Prefetcher((track) => this.startPrefetch(track));
  private lastRefetch = 0;
  private subs: { remove(): void }[] = [];
  private currentQueue: PlayerTrack[] = [];
  private _queueSession = 0;
  /**
   * Incremented when another track or queue replaces the current speech. A speech that was still
   * waiting to start is then cancelled.
   */
  private speechVersion = 0;
  private lastReportedTrackId: string | null = null;
  private lastReadReportedTrackId: string | null = null;
  private reportPlayCallback: ReportListening | null = null;
  private reportReadCallback: ReportListening | null = null;
  private seekSettleTarget: number | null = null;
  private seekSettleDeadline = 0;
  /**
   * The position reached in the background. It isn't rendered there, because Android queues all view
   * updates until the user returns. A new duration is rendered at once.
   */
  private hiddenPosition: number | null = null;

  constructor() {
    this.listen();
  }

  get queueSession(): number {
    return this._queueSession;
  }

  async init(): Promise<void> {
    this.listen();
  }

  destroy(): void {
    this.subs.forEach((sub) => sub.remove());
    this.subs = [];
  }

  setReportPlayCallback(report: ReportListening | null): void {
    this.reportPlayCallback = report;
  }

  setReportReadCallback(report: ReportListening | null): void {
    this.reportReadCallback = report;
  }

  async play(track: PlayerTrack): Promise<void> {
    this._queueSession += 1;
    this.replaceQueue([track]);
    if (track.sourceType === 'tts') {
      await this.playSpeechQueue([track]);
    } else {
      const { id, url, fallbackUrl, trackMetadata: metadata } = this.toQueueTrack(track);
      await AudioPlayer.playUrl({
        id,
        url,
        trackMetadata: metadata,
        ...(fallbackUrl && { fallbackUrl }),
      });
    }
  }

  async playQueue(tracks: readonly PlayerTrack[], options?: QueueOptions): Promise<void> {
    this._queueSession += 1;
    const [first] = tracks;
    if (!first) return;
    if (tracks.some(({ sourceType }) => sourceType !== first.sourceType)) {
      throw new Error('mixed_queue_rejected');
    }
    this.replaceQueue([...tracks]);
    if (first.sourceType === 'tts') await this.playSpeechQueue(tracks, options);
    else await AudioPlayer.playQueue(tracks.map(this.toQueueTrack), options);
  }

  async skipTo(index: number): Promise<void> {
    if (this.showSkipTarget(index)) await AudioPlayer.skipTo(index);
  }

  async skipToNext(): Promise<void> {
    const { currentIndex } = usePlayerStore.getState();
    if (this.showSkipTarget(currentIndex + 1)) await AudioPlayer.skipToNext();
  }

  async skipToPrevious(): Promise<void> {
    const { currentIndex } = usePlayerStore.getState();
    if (this.showSkipTarget(currentIndex - 1)) await AudioPlayer.skipToPrevious();
  }

  async pause(): Promise<void> {
    await AudioPlayer.pause();
  }

  async resume(): Promise<void> {
    const { playbackState, currentTrack } = usePlayerStore.getState();
    if (playbackState === 'idle' && currentTrack) await this.play(currentTrack);
    else await AudioPlayer.resume();
  }

  async seekTo(seconds: number): Promise<void> {
    const { setProgress, duration } = usePlayerStore.getState();
    setProgress(seconds, duration);
    this.seekSettleTarget = seconds;
    this.seekSettleDeadline = Date.now() + SEEK_SETTLE_TIME;
    await AudioPlayer.seekTo(seconds);
  }

  async setRate(rate: number): Promise<void> {
    await AudioPlayer.setRate(rate);
    const { setPlaybackRate, currentTrack } = usePlayerStore.getState();
    setPlaybackRate(rate, currentTrack?.sourceType);
  }

  async insertAfterCurrent(track: PlayerTrack): Promise<void> {
    const [first] = this.currentQueue;
    const { currentTrack, currentIndex } = usePlayerStore.getState();
    if (!first || !currentTrack) throw new Error('no_current_track');
    if (first.sourceType !== track.sourceType) throw new Error('mixed_queue_rejected');
    if (this.isQueued(track)) throw new Error('duplicate_track');
    await this.insert(currentIndex + 1, track);
  }

  async appendToQueue(tracks: readonly PlayerTrack[], session?: number): Promise<boolean> {
    const isReplaced = () => session !== undefined && session !== this._queueSession;
    const [first] = this.currentQueue;
    if (isReplaced() || !first) return false;
    for (const track of tracks) {
      if (isReplaced()) return false;
      if (track.sourceType !== first.sourceType || this.isQueued(track)) continue;
      try {
        await this.insert(this.currentQueue.length, track);
      } catch (error) {
        console.warn('[AudioPlayerService] appendToQueue insertAtIndex failed', error);
        return false;
      }
    }
    return true;
  }

  async clearQueue(): Promise<void> {
    this._queueSession += 1;
    const session = this._queueSession;
    this.dropSpeech();
    this.currentQueue = [];
    await AudioPlayer.clearQueue();
    if (session === this._queueSession) usePlayerStore.getState().reset();
  }

  private listen(): void {
    if (this.subs.length > 0) return;
    this.subs = [
      AudioPlayer.addListener('state', this.onState),
      AudioPlayer.addListener('progress', this.onProgress),
      AudioPlayer.addListener('trackChanged', this.onTrackChanged),
      AudioPlayer.addListener('error', this.onError),
      { remove: onReturnToForeground(this.showHiddenPosition) },
    ];
  }

  private toQueueTrack(this: void, track: PlayerTrack): QueueTrack {
    const { id, sourceType, audioUrl = '', fallbackUrl } = track;
    return {
      id,
      sourceType,
      url: sourceType === 'tts' ? '' : audioUrl,
      ...(fallbackUrl && { fallbackUrl }),
      trackMetadata: trackMetadata(track),
    };
  }

  private replaceQueue(queue: PlayerTrack[]): void {
    this.dropSpeech();
    this.setQueue(queue);
    this.showTrack(0);
  }

  /** Shows the track in the UI immediately, before its audio can be heard. */
  private showTrack(index: number): void {
    this.seekSettleTarget = null;
    this.hiddenPosition = null;
    const { setCurrentIndex, setCurrentTrack, setPlaybackState } = usePlayerStore.getState();
    setCurrentIndex(index);
    const track = this.currentQueue[index];
    if (!track) return;
    setCurrentTrack(track);
    setPlaybackState('loading');
  }

  /** Shows the target of a skip. Returns false if the queue has no such track. */
  private showSkipTarget(index: number): boolean {
    const target = this.currentQueue[index];
    if (!target) return false;
    if (this.warmPrefetch && this.warmPrefetch.trackId !== target.id) this.discardWarm();
    this.showTrack(index);
    return true;
  }

  private async playSpeechQueue(
    tracks: readonly PlayerTrack[],
    options?: QueueOptions,
  ): Promise<void> {
    const version = this.speechVersion;
    const queue = tracks.map(this.toQueueTrack);
    await (options ? AudioPlayer.playQueue(queue, options) : AudioPlayer.playQueue(queue));
    // The user may have skipped or started another queue while this one was opening.
    if (version === this.speechVersion && tracks[0]) this.startSpeech(tracks[0]);
  }

  private startSpeech(track: PlayerTrack): void {
    this.currentTtsSource?.abort();
    const source = new TtsSource(track);
    this.currentTtsSource = source;
    const warm = this.warmPrefetch?.trackId === track.id ? this.warmPrefetch : null;
    if (warm) this.warmPrefetch = null;
    if (warm && !warm.hasFailed) void warm.attachTo(source);
    else source.start();
  }

  private endSpeech(): void {
    this.speechVersion += 1;
    this.currentTtsSource?.abort();
    this.currentTtsSource = null;
  }

  private dropSpeech(): void {
    this.endSpeech();
    this.discardWarm();
  }

  private startPrefetch(track: PlayerTrack): void {
    if (track.sourceType !== 'tts' || !track.ttsPayload?.entryId) return;
    if (this.warmPrefetch?.trackId === track.id) return;
    this.warmPrefetch?.abort();
    this.warmPrefetch = new PrefetchedTts(track);
    this.warmPrefetch.start();
  }

  /**
   * Requests interrupted speech again while the received part is still playing. The audio player
   * retries only after that part, and the stream needs time to get to the same position.
   */
  private refetchSpeech(track: PlayerTrack): void {
    const warm = this.warmPrefetch;
    // Don't download a long article again and again, or repeat what the server refuses.
    if (warm?.trackId === track.id && !warm.hasNoResponse) return;
    if (Math.abs(Date.now() - this.lastRefetch) < REFETCH_INTERVAL) return;
    this.lastRefetch = Date.now();
    // The next track is prefetched again after this one.
    this.discardWarm();
    this.startPrefetch(track);
  }

  private discardWarm(): void {
    this.warmPrefetch?.abort();
    this.warmPrefetch = null;
    this.prefetcher.reset();
  }

  private isQueued({ id }: PlayerTrack): boolean {
    return this.currentQueue.some((queued) => queued.id === id);
  }

  private async insert(index: number, track: PlayerTrack): Promise<void> {
    this.setQueue(insertAt(this.currentQueue, index, track));
    try {
      await AudioPlayer.insertAtIndex(index, this.toQueueTrack(track));
    } catch (error) {
      this.setQueue(this.currentQueue.filter((queued) => queued !== track));
      throw error;
    }
  }

  private setQueue(queue: PlayerTrack[]): void {
    this.currentQueue = queue;
    usePlayerStore.getState().setQueue(queue);
  }

  private readonly showHiddenPosition = (): void => {
    if (this.hiddenPosition === null) return;
    const { setProgress, duration } = usePlayerStore.getState();
    setProgress(this.hiddenPosition, duration);
    this.hiddenPosition = null;
  };

  private readonly onState = ({ state }: AudioPlayerEvents['state']): void => {
    this.showHiddenPosition();
    const { setPlaybackState, playbackRate, currentTrack } = usePlayerStore.getState();
    setPlaybackState(PLAYBACK_STATES[state] ?? 'idle');
    if (state !== 'playing') return;
    if (playbackRate && playbackRate !== 1) {
      AudioPlayer.setRate(playbackRate).catch((error) => {
        console.warn('[AudioPlayer] setRate failed', error);
      });
    }
    if (currentTrack && currentTrack.id !== this.lastReportedTrackId) {
      if (report(currentTrack, this.reportPlayCallback)) this.lastReportedTrackId = currentTrack.id;
    }
  };

  private readonly onProgress = (progress: AudioPlayerEvents['progress']): void => {
    const { position } = progress;
    if (this.seekSettleTarget !== null) {
      const hasSettled = Math.abs(position - this.seekSettleTarget) <= 1;
      if (!hasSettled && Date.now() <= this.seekSettleDeadline) return;
      this.seekSettleTarget = null;
    }
    const { setProgress, currentIndex, currentTrack, ...state } = usePlayerStore.getState();
    const duration = progress.duration > 0 ? progress.duration : state.duration;
    const isHidden = AppState.currentState === 'background' && duration === state.duration;
    this.hiddenPosition = isHidden ? position : null;
    if (!isHidden) setProgress(position, duration);
    if (this.currentTtsSource?.hasFailed) this.refetchSpeech(this.currentTtsSource.track);
    else this.prefetcher.onProgressUpdate(position, duration, this.currentQueue, currentIndex);

    if (!currentTrack || currentTrack.id === this.lastReadReportedTrackId) return;
    if (duration > 0 && position / duration >= READ_THRESHOLD) {
      if (report(currentTrack, this.reportReadCallback)) {
        this.lastReadReportedTrackId = currentTrack.id;
      }
    }
  };

  private readonly onTrackChanged = (event: AudioPlayerEvents['trackChanged']): void => {
    const { currentIndex } = event;
    if (typeof currentIndex !== 'number') {
      console.warn('[AudioPlayer] trackChanged event missing currentIndex:', event);
      return;
    }
    this.showHiddenPosition();
    const { currentTrack, position, duration, setProgress } = usePlayerStore.getState();
    const track = this.currentQueue[currentIndex];
    this.showTrack(currentIndex);
    if (track === currentTrack && position > 0) {
      // The track resumes after an interruption, but `showTrack` has reset its position.
      setProgress(position, duration);
    } else {
      this.lastReportedTrackId = null;
      this.lastReadReportedTrackId = null;
    }
    if (track?.sourceType !== 'tts') return;

    this.endSpeech();
    const version = this.speechVersion;
    const start = () => {
      if (version === this.speechVersion) this.startSpeech(track);
    };
    // Let the UI show the new track first. In the background, timers don't run.
    if (AppState.currentState === 'active') setTimeout(start, 0);
    else start();
  };

  private readonly onError = ({ code, message }: AudioPlayerEvents['error']): void => {
    console.warn('[AudioPlayer]', code, message);
    usePlayerStore.getState().setPlaybackState('error');
  };
}

/** Passes a spoken article to the callback. Returns false if the track isn't one. */
function report({ sourceType, ttsPayload }: PlayerTrack, callback: ReportListening | null) {
  if (sourceType !== 'tts' || !ttsPayload?.entryId) return false;
  callback?.(ttsPayload.entryId, Number(ttsPayload.entryType) || 1, ttsPayload.channelId);
  return true;
}

export const audioPlayerService = new AudioPlayerService();
