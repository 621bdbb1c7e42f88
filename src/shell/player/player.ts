/**
 * The entry point to audio playback for the rest of the app: the player, its state, the listening
 * playlist, and the functions that start them.
 */
export { audioPlayerService as playerService } from './audio-player-service';
export { usePlayerStore } from './player-store';
export { extractFromFeedItem, startPlaylistFlow } from './playlist-flow';
export { playPlaylist, playTrack } from './start-playing';
export { useVoicePlaylistStore } from './playlist-store';
export { savePlaylist, useVoicePlaylistSync } from './playlist-sync';
export { useArticleTts } from './use-article-tts';
export { useFeedPlaylist } from './use-feed-playlist';
export { usePlaylistStart } from './use-playlist-start';
