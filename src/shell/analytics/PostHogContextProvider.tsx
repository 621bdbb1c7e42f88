import { usePathname } from 'expo-router';
import { type ReactNode, useEffect, useState } from 'react';

import { tryGetPostHogClient } from '@/services/http/analytics-client';

import { analytics, AnalyticsContext } from './analytics';
import { registerDevice } from './register-device';
import { getPostHogBinding } from './start-analytics';

/** Lets the screens below report, and reports touches and the screens themselves. */
export function PostHogContextProvider({ children }: { children: ReactNode }) {
  const [posthog] = useState(getPostHogBinding);
  const content = <AnalyticsProvider>{children}</AnalyticsProvider>;
  if (!posthog) return content;
  return (
    <posthog.PostHogProvider
      client={posthog.client}
      autocapture={{
        captureTouches: true,
        // Texts, labels and styles of what is touched may show personal data, as a phone number.
        propsToCapture: [],
        // Its own screen capture doesn't know this router.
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
