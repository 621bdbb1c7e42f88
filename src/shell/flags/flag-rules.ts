/** The variant for users who aren't enrolled in a flag's experiment. */
export const CONTROL_VARIANT = 'control';

/** Flags with this suffix belong to the account, not to the device. */
export const USER_UNIT_SUFFIX = '_by_user';

export const FEATURE_FLAGS_FOREGROUND_REFRESH_MS = 30 * 60_000;

export const FEATURE_FLAG_KEYS = {
  daily_digest_popup_v1: { kind: 'experiment' },
} as const;

/** Variants by flag name. A variant is never an empty string. */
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
  const validEntries = Object.entries(flags).filter(
    (entry): entry is [string, string] => typeof entry[1] === 'string' && entry[1] !== '',
  );
  return Object.fromEntries(validEntries);
}

export function shouldRefetch(fetchedAt: number, now: number, interval: number): boolean {
  // If the device's clock was set back, `fetchedAt` is in the future.
  return fetchedAt === 0 || now < fetchedAt || now - fetchedAt >= interval;
}

export function resolveVariant(flags: FlagMap, key: string): string {
  return flags[key] ?? CONTROL_VARIANT;
}

export function isUserUnitKey(key: string): boolean {
  return key.endsWith(USER_UNIT_SUFFIX);
}
