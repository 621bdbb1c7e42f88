let listener: (() => void) | null = null;

/** The login state listens here for the end of a login; null empties the one slot. */
export function setOnTokenExpiredListener(next: (() => void) | null): void {
  listener = next;
}

export function emitTokenExpired(): void {
  listener?.();
}
