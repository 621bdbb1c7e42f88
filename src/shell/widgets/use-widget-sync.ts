import { useEffect } from 'react';
import { AppState } from 'react-native';

import { onSystemColorSchemeChange } from '@/platform/color-scheme';

import { openPendingLink } from './open-pending-link';
import { refreshWidgetsFromCache, syncWidgetsOnLaunch } from './refresh-widgets';
import { hasWidgetBridge, reloadWidgets } from './widget-bridge';

/** Keeps the home-screen widgets in step with the app, and opens what a tap on one asks for. */
export function useWidgetSync(): void {
  useEffect(() => (hasWidgetBridge ? serveWidgets() : undefined), []);
}

function serveWidgets(): () => void {
  const stopWatchingColors = onSystemColorSchemeChange(() => void reloadWidgets());
  void syncWidgetsOnLaunch();
  void openPendingLink();
  const subscription = AppState.addEventListener('change', async (state) => {
    if (state === 'active') await openPendingLink();
    refreshWidgetsFromCache();
  });
  return () => {
    stopWatchingColors();
    subscription.remove();
  };
}
