/** For player calls that nobody awaits: logs a failure, which the player's state also shows. */
export function logPlayerFailure(done: Promise<unknown>): void {
  done.catch((error: unknown) => console.warn('[Player]', error));
}
