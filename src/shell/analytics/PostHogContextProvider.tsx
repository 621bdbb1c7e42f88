import { usePathname } from 'expo-router';
import { type ReactNode, useEffect, useState } from 'react';

import { tryGetPostHogClient } from '@/services/http/analytics-client';

import { analytics, AnalyticsContext } from './analytics';
import { registerDevice } from './register-device';
import { getPostHogBinding } from './start-analytics';

/**
 * Provides analytics to its children. If the build has a PostHog key, touches and screen views are
 * captured, too.
 */
export function PostHogContextProvider({ children }: { children: ReactNode }) {
  const [posthog] = useState(getPostHogBinding);
  const content = <AnalyticsProvider>{children}</AnalyticsProvider>;
  if (!posthog) return content;
  return (
    <posthog.PostHogProvider
      client={posthog.client}
      autocapture={{
        captureTouches: true,
        // The texts, labels and styles of touched elements may contain personal data, such as a
        // phone number.
        propsToCapture: [],
        // PostHog can't capture the screens of expo-router. `ScreenCapture` does it.
        captureScreens: false,
      }}
    >
      <ScreenCapture />
      {content}
    </posthog.PostHogProvider>
  );
}

function AnalyticsProvider({ children }: { children: ReactNode }) {
  useEffect(() => {
    void registerDevice();
  }, []);
  return <AnalyticsContext value={analytics}>{children}</AnalyticsContext>;
}

function ScreenCapture() {
  const path = usePathname();
  useEffect(() => {
    tryGetPostHogClient()?.screen(path);
  }, [path]);
  return null;
}
