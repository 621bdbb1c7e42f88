import { audioPlayerService } from './audio-player-service';
import { usePlayerStore } from './player-store';
import { useVoicePlaylistStore } from './playlist-store';
import { articleToTrack } from './tracks';
import type { PlayerTrack } from './types';

/** A start that fails shows in the player, unless a newer one has taken its place. */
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

/** Plays this track alone. */
export const playTrack = (track: PlayerTrack) => showFailure(audioPlayerService.play(track));

/**
 * Plays the device's listening playlist from the given place on. The queue and the skip are asked
 * for in one go, so that no other start can come in between.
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
