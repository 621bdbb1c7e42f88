/** For player calls that nobody awaits: logs a failure, which the player's state also shows. */
export function logPlayerFailure(playerCall: Promise<unknown>): void {
  playerCall.catch((error: unknown) => console.warn('[Player]', error));
}
