let listener: (() => void) | null = null;
/**
 * Whether a login ended before the listener was set: the first requests precede the first render.
 */
let hasMissedExpiry = false;

/**
 * Sets the only listener. It is called when the server no longer accepts a login. Null removes it.
 */
export function setOnTokenExpiredListener(next: (() => void) | null): void {
  listener = next;
  if (!next || !hasMissedExpiry) return;
  hasMissedExpiry = false;
  // Wait until the first screen has mounted, so that the login has a screen to return to.
  setTimeout(() => listener?.(), 0);
}

export function emitTokenExpired(): void {
  if (listener) listener();
  else hasMissedExpiry = true;
}
