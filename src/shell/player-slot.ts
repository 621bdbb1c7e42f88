/** What the shell asks of the audio player. The audio feature puts its service here when it loads. */
export interface PlayerService {
  clearQueue(): Promise<void>;
}

let service: PlayerService | null = null;

export function setPlayerService(next: PlayerService | null): void {
  service = next;
}

/** Stops the player and empties its queue; a failure stays with the player. */
export async function clearPlayerQueue(): Promise<void> {
  try {
    await service?.clearQueue();
  } catch (error) {
    console.warn('[Player] clearQueue failed:', error);
  }
}
