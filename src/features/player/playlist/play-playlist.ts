import { playerService, useVoicePlaylistStore } from '@/shell/player/player';
import { articleToTrack } from '@/shell/player/tracks';

/** Plays the device's playlist from the given entry on. */
export async function playPlaylist(index: number): Promise<void> {
  const { articles } = useVoicePlaylistStore.getState();
  const started = playerService.playQueue(articles.map(articleToTrack), {
    interstitialAsset: 'page-flip',
  });
  const session = playerService.queueSession;
  await started;
  // What was started meanwhile begins where it was asked to.
  if (index > 0 && session === playerService.queueSession) await playerService.skipTo(index);
}
