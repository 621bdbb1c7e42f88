import { audioPlayerService } from './audio-player-service';
import { usePlayerStore } from './player-store';
import { useVoicePlaylistStore } from './playlist-store';
import { articleToTrack } from './tracks';
import type { PlayerTrack } from './types';

/** Shows a failed start in the player, unless a newer start has replaced it. */
async function showFailure(started: Promise<unknown>): Promise<void> {
  const session = audioPlayerService.queueSession;
  try {
    await started;
  } catch (error) {
    const isNewest = session === audioPlayerService.queueSession;
    if (isNewest) usePlayerStore.getState().setPlaybackState('error');
    throw error;
  }
}

/** Plays only this track. */
export const playTrack = (track: PlayerTrack) => showFailure(audioPlayerService.play(track));

/**
 * Plays the device's listening playlist from `index` on. `playQueue` and `skipTo` are called in the
 * same tick, so that no other start can come between them.
 */
export function playPlaylist(index = 0): Promise<void> {
  const tracks = useVoicePlaylistStore.getState().articles.map(articleToTrack);
  return showFailure(
    Promise.all([
      audioPlayerService.playQueue(tracks, { interstitialAsset: 'page-flip' }),
      index > 0 && audioPlayerService.skipTo(index),
    ]),
  );
}
