import { audioPlayerService } from './audio-player-service';
import { usePlayerStore } from './player-store';
import { useVoicePlaylistStore } from './playlist-store';
import { articleToTrack } from './tracks';

/**
 * Plays the device's listening playlist from the given place on. The queue and the skip are asked
 * for in one go, so that no other start can come in between.
 */
export async function playPlaylist(index = 0): Promise<void> {
  const tracks = useVoicePlaylistStore.getState().articles.map(articleToTrack);
  const started = Promise.all([
    audioPlayerService.playQueue(tracks, { interstitialAsset: 'page-flip' }),
    index > 0 && audioPlayerService.skipTo(index),
  ]);
  const session = audioPlayerService.queueSession;
  try {
    await started;
  } catch (error) {
    const isNewest = session === audioPlayerService.queueSession;
    if (isNewest) usePlayerStore.getState().setPlaybackState('error');
    throw error;
  }
}
