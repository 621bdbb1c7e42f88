/** For player calls that nobody awaits: logs a failure, so that no rejection stays unhandled. */
export function logPlayerFailure(playerCall: Promise<unknown>): void {
  playerCall.catch((error: unknown) => console.warn('[Player]', error));
}
