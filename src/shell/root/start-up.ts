import { sectionBounds } from '@/components/daily/days';
import { getPostHogClient } from '@/services/http/analytics-client';
import { getDeviceId } from '@/services/http/device-id';
import { restoreEnvironment } from '@/services/http/EnvProvider';
import { initTokenCache } from '@/services/http/token-store';
import { getTrackInfoRaw } from '@/services/http/track-info';
import { restoreHomeCache } from '@/services/query/home-cache';
import { setupOnlineManager } from '@/services/query/online-manager';
import { queryClient } from '@/services/query/query-client';
import { initAndIdentifyPostHogClient } from '@/shell/analytics/start-analytics';
import { setJiguangAuthEnabled } from '@/shell/carrier-login/jiguang-auth';
import { hasAgreedToTerms, setAgreementAccepted } from '@/shell/consent/agreement-storage';
import { initDeviceTrack } from '@/shell/device-track/device-track';
import { hydrateFeatureFlags, initFeatureFlags } from '@/shell/flags/feature-flags';
import { hasCompletedOnboarding } from '@/shell/onboarding/onboarding-status';
import { restoreThemeMode } from '@/ui/theme';

/**
 * Time limit for each step, in milliseconds, so that no step keeps the user on the splash screen.
 */
const STEP_LIMIT = 10_000;

/** Runs one step of the startup. If it fails or takes too long, the startup continues. */
async function runStep(step: () => unknown): Promise<void> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise((resolve) => {
    timer = setTimeout(resolve, STEP_LIMIT);
  });
  try {
    await Promise.race([step(), limit]);
  } catch (error) {
    console.warn('[StartUp] step failed:', error);
  } finally {
    clearTimeout(timer);
  }
}

/** Starts the services that may run only after the user has accepted the agreements. */
async function startServices({ justAgreed }: { justAgreed: boolean }): Promise<void> {
  await runStep(() => setJiguangAuthEnabled(true));
  await runStep(setupOnlineManager);
  await runStep(initDeviceTrack);
  await runStep(initAndIdentifyPostHogClient);
  await runStep(async () => getPostHogClient().register({ imei: await getDeviceId() }));
  if (justAgreed) {
    await runStep(async () =>
      getPostHogClient().capture('app_install', { trackInfo: await getTrackInfoRaw() }),
    );
  }
  await runStep(hydrateFeatureFlags);
  await runStep(initFeatureFlags);
  await runStep(() => restoreHomeCache(queryClient, sectionBounds(new Date())));
  await runStep(hasCompletedOnboarding);
}

/** Prepares the app. Resolves to whether the user has accepted the agreements. */
export async function startUp(): Promise<boolean> {
  await runStep(restoreEnvironment);
  await runStep(restoreThemeMode);
  await runStep(initTokenCache);
  let agreed = false;
  await runStep(async () => {
    agreed = await hasAgreedToTerms();
  });
  if (agreed) await startServices({ justAgreed: false });
  return agreed;
}

let accepting: Promise<void> | undefined;

/** Stores the consent and starts the services. Repeated calls return the same promise. */
export function acceptAgreements(): Promise<void> {
  accepting ??= runStep(setAgreementAccepted).then(() => startServices({ justAgreed: true }));
  return accepting;
}
