/** Gives the player an order that nobody waits for; the player's state tells what came of it. */
export function order(done: Promise<unknown>): void {
  done.catch((error: unknown) => console.warn('[Player]', error));
}
