let listener: (() => void) | null = null;
/** The first calls go out before the app stands. */
let isUnheard = false;

/** The login state listens here for the end of a login; null empties the one slot. */
export function setOnTokenExpiredListener(next: (() => void) | null): void {
  listener = next;
  if (!next || !isUnheard) return;
  isUnheard = false;
  // Once the screen stands to which the reader comes back from the login.
  setTimeout(() => listener?.(), 0);
}

export function emitTokenExpired(): void {
  if (listener) listener();
  else isUnheard = true;
}
