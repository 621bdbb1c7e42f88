import { useEffect } from 'react';

import { onSystemColorSchemeChange } from '@/platform/color-scheme';
import { onLeaveForeground, onReturnToForeground } from '@/platform/foreground';
import { onAccountLeft } from '@/shell/auth/last-account';

import { openPendingLink } from './open-pending-link';
import { refreshWidgetsFromCache, syncWidgetsOnLaunch } from './refresh-widgets';
import { hasWidgetBridge, reloadWidgets } from './widget-bridge';
import { clearDailyWidgets } from './widget-sync';

/** Keeps the home-screen widgets up to date, and opens the link of a tapped widget. */
export function useWidgetSync(): void {
  useEffect(() => (hasWidgetBridge ? startWidgetSync() : undefined), []);
}

function startWidgetSync(): () => void {
  void syncWidgetsOnLaunch();
  void openPendingLink();
  const stopWatching = [
    onSystemColorSchemeChange(() => void reloadWidgets()),
    onReturnToForeground(() => void openPendingLink().then(refreshWidgetsFromCache)),
    onLeaveForeground(refreshWidgetsFromCache),
    onAccountLeft(clearDailyWidgets),
  ];
  return () => stopWatching.forEach((stop) => stop());
}
