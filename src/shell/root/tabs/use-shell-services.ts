import { useEffect, useEffectEvent } from 'react';

import { reportOpened } from '@/services/query/reading-history';
import { warmUpJVerification } from '@/shell/carrier-login/jverification';
import { playerService, useVoicePlaylistSync } from '@/shell/player/player';
import { usePush } from '@/shell/push/use-push';

const PERMISSION_DELAY = 500;

/** Runs services while the tabs are mounted. Some of them start only after the onboarding. */
export function useShellServices(onboarded: boolean) {
  const { requestNotificationPermission } = usePush();

  useVoicePlaylistSync();

  useEffect(() => {
    if (!onboarded) return;
    void warmUpJVerification();
    const timer = setTimeout(requestNotificationPermission, PERMISSION_DELAY);
    return () => clearTimeout(timer);
  }, [onboarded, requestNotificationPermission]);

  const reportRead = useEffectEvent((entryId: string, entryType: number, channelId = '') => {
    void reportOpened({ entry_id: entryId, entry_type: entryType, channel_id: channelId });
  });
  useEffect(() => {
    playerService.setReportReadCallback((...args) => reportRead(...args));
    return () => playerService.setReportReadCallback(null);
  }, []);
}
