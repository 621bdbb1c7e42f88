import { type ReactNode, useEffect } from 'react';
import { Linking } from 'react-native';

import { onLeaveForeground, onReturnToForeground } from '@/platform/foreground';
import { useAuth } from '@/shell/auth/use-auth';

import { createPushService } from './push-service';
import { useOpenRoute } from './use-open-route';
import { PushContext } from './use-push';

/** Module-level, because the native listeners stay registered when the provider remounts. */
const pushService = createPushService();

export function PushProvider({ children }: { children: ReactNode }) {
  const uid = useAuth().user?.uid;
  const openRoute = useOpenRoute();

  useEffect(() => pushService.setOpenRoute(openRoute));
  useEffect(() => pushService.listen(), []);
  useEffect(() => {
    if (uid) pushService.setAccount(uid);
  }, [uid]);
  useEffect(watchCampaignLinks, []);
  useEffect(keepBadgeAtZero, []);

  return <PushContext value={pushService.operations}>{children}</PushContext>;
}

function watchCampaignLinks(): () => void {
  void Linking.getInitialURL().then(pushService.reportCampaignLink, () => {});
  const subscription = Linking.addEventListener('url', ({ url }) =>
    pushService.reportCampaignLink(url),
  );
  return () => subscription.remove();
}

function keepBadgeAtZero(): () => void {
  const clear = () => void pushService.operations.setBadge(0);
  const stopWatching = [onReturnToForeground(clear), onLeaveForeground(clear)];
  return () => stopWatching.forEach((stop) => stop());
}
