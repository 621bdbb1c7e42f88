import { osName } from 'expo-device';
import { usePathname } from 'expo-router';
import { type ReactNode, useEffect, useState } from 'react';
import { Platform } from 'react-native';

import { deviceInfo } from '@/platform/device';
import { tryGetPostHogClient } from '@/services/api/analytics-client';
import { getDeviceId } from '@/services/api/device-id';

import { analytics, AnalyticsContext } from './analytics';
import { getPostHogBinding } from './start-analytics';

/** Lets the screens below report, and reports touches and the screens themselves. */
export function PostHogContextProvider({ children }: { children: ReactNode }) {
  const [posthog] = useState(getPostHogBinding);
  const content = <AnalyticsProvider>{children}</AnalyticsProvider>;
  if (!posthog) return content;
  return (
    <posthog.PostHogProvider
      client={posthog.client}
      // Its own screen capture doesn't know this router.
      autocapture={{ captureTouches: true, captureScreens: false }}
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

async function registerDevice() {
  const imei = await getDeviceId();
  tryGetPostHogClient()?.register({
    imei,
    $device_type: 'Android',
    $device_name: deviceInfo.model || 'Unknown',
    $device_manufacturer: deviceInfo.manufacturer || 'Unknown',
    $os_name: osName ?? 'android',
    $os_version: deviceInfo.osVersion || String(Platform.Version),
  });
}
