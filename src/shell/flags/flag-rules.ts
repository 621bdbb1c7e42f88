/** The variant of a flag that the reader isn't enrolled in. */
export const CONTROL_VARIANT = 'control';

/** Flags with this ending belong to the account, not to the device. */
export const USER_UNIT_SUFFIX = '_by_user';

export const FEATURE_FLAGS_FOREGROUND_REFRESH_MS = 30 * 60_000;

export const FEATURE_FLAG_KEYS = {
  daily_digest_popup_v1: { kind: 'experiment' },
} as const;

/** Variants by flag; a flag that is there has a variant that isn't empty. */
export type FlagMap = Record<string, string>;

export function isValidFlagsPayload(
  payload: unknown,
): payload is { flags: Record<string, unknown>; server_time?: number } {
  return isRecord(payload) && isRecord(payload.flags);
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function sanitizeFlags(flags: Record<string, unknown>): FlagMap {
  const kept = Object.entries(flags).filter(
    (entry): entry is [string, string] => typeof entry[1] === 'string' && entry[1] !== '',
  );
  return Object.fromEntries(kept);
}

export function shouldRefetch(fetchedAt: number, now: number, interval: number): boolean {
  // A clock that was set back must not keep old flags alive.
  return fetchedAt === 0 || now < fetchedAt || now - fetchedAt >= interval;
}

export function resolveVariant(flags: FlagMap, key: string): string {
  return flags[key] ?? CONTROL_VARIANT;
}

export function isUserUnitKey(key: string): boolean {
  return key.endsWith(USER_UNIT_SUFFIX);
}
