import type { AudioPlayerModule } from './audio-player-module';
import { QueuePlayer } from './queue-player';

export const AudioPlayer: AudioPlayerModule = new QueuePlayer(() => {
  throw new Error('This phone plays no sound yet');
});
