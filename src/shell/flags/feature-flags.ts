import { onReturnToForeground } from '@/platform/foreground';
import { getFeatureFlags } from '@/services/api/flags';
import { tryGetPostHogClient } from '@/services/http/analytics-client';

import {
  FEATURE_FLAGS_FOREGROUND_REFRESH_MS,
  type FlagMap,
  isUserUnitKey,
  isValidFlagsPayload,
  sanitizeFlags,
  shouldRefetch,
} from './flag-rules';
import { useFeatureFlagStore } from './flag-store';

const HYDRATION_TIMEOUT = 1500;

interface RefreshOptions {
  force?: boolean;
  now?: number;
}

let inFlight: Promise<void> | null = null;
let accountVersion = 0;
let watchingForeground = false;

/** Fetches the flags if they are due or `force` is set. Never rejects. */
export function refreshFeatureFlags({ force = false, now }: RefreshOptions = {}): Promise<void> {
  const startedAt = now ?? Date.now();
  const { fetchedAt } = useFeatureFlagStore.getState();
  if (!force && !shouldRefetch(fetchedAt, startedAt, FEATURE_FLAGS_FOREGROUND_REFRESH_MS)) {
    return Promise.resolve();
  }
  if (inFlight) {
    // The running request may have been sent before a login or logout, so a forced refresh sends
    // another one after it.
    return force ? inFlight.then(() => refreshFeatureFlags({ force, now })) : inFlight;
  }
  inFlight = fetchFlags(startedAt).finally(() => {
    inFlight = null;
  });
  return inFlight;
}

async function fetchFlags(startedAt: number): Promise<void> {
  const account = accountVersion;
  try {
    const response: unknown = await getFeatureFlags();
    if (account !== accountVersion || !isValidFlagsPayload(response)) return;
    const flags = sanitizeFlags(response.flags);
    useFeatureFlagStore.getState().setFlags(flags, response.server_time ?? 0, startedAt);
    applyFlagsToPostHog(flags);
  } catch {
    // Keep the current flags until the next refresh.
  }
}

export function applyFlagsToPostHog(flags: FlagMap): void {
  try {
    tryGetPostHogClient()?.overrideFeatureFlag(Object.keys(flags).length > 0 ? flags : null);
  } catch {
    // PostHog also sends events without the flags.
  }
}

export function reapplyFeatureFlagsToPostHog(): void {
  applyFlagsToPostHog(useFeatureFlagStore.getState().flags);
}

/** Call it on logout: removes the account's flags and keeps the device's own. */
export function dropUserUnitFlags(): void {
  accountVersion += 1;
  const { flags, serverTime, fetchedAt, setFlags } = useFeatureFlagStore.getState();
  const deviceFlags = Object.fromEntries(
    Object.entries(flags).filter(([key]) => !isUserUnitKey(key)),
  );
  setFlags(deviceFlags, serverTime, fetchedAt);
  applyFlagsToPostHog(deviceFlags);
}

/**
 * Reports to PostHog that the user has seen the flag's variant. `getFeatureFlag` sends the event.
 */
export function exposeFeatureFlag(key: string): void {
  if (!useFeatureFlagStore.getState().flags[key]) return;
  try {
    const client = tryGetPostHogClient();
    if (client?.getFeatureFlags()?.[key] !== undefined) client?.getFeatureFlag(key);
  } catch {
    // Analytics errors must not affect the user.
  }
}

/** Restores the stored flags. Gives up waiting after `HYDRATION_TIMEOUT`. */
export async function hydrateFeatureFlags(): Promise<void> {
  if (!useFeatureFlagStore.persist.hasHydrated()) {
    await new Promise<void>((resolve) => {
      const timer = setTimeout(finish, HYDRATION_TIMEOUT);
      const stopListening = useFeatureFlagStore.persist.onFinishHydration(finish);
      function finish() {
        clearTimeout(timer);
        stopListening();
        resolve();
      }
      void useFeatureFlagStore.persist.rehydrate();
    });
  }
  useFeatureFlagStore.getState().markHydrated();
}

/** Call it after the user has accepted the agreements. */
export function initFeatureFlags(): void {
  reapplyFeatureFlagsToPostHog();
  void refreshFeatureFlags({ force: true });
  if (watchingForeground) return;
  watchingForeground = true;
  onReturnToForeground(() => void refreshFeatureFlags());
}
