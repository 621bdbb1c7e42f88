import { useEffect, useEffectEvent } from 'react';

import { reportArticleRead } from '@/services/api/history';
import { useFeedHelpers } from '@/services/query/feed';
import { warmUpJVerification } from '@/shell/carrier-login/jverification';
import { playerService, useVoicePlaylistSync } from '@/shell/player/player';
import { usePush } from '@/shell/push/use-push';
import { ReadMode } from '@/services/api/types/enums';

const PERMISSION_DELAY = 500;

/** What runs for as long as the tabs are there, and what starts once the reader may use them. */
export function useShellServices(onboarded: boolean) {
  const { requestNotificationPermission } = usePush();
  const { markAsRead } = useFeedHelpers();

  useVoicePlaylistSync();

  useEffect(() => {
    if (!onboarded) return;
    void warmUpJVerification();
    const timer = setTimeout(requestNotificationPermission, PERMISSION_DELAY);
    return () => clearTimeout(timer);
  }, [onboarded, requestNotificationPermission]);

  const reportRead = useEffectEvent((entryId: string, entryType: number, channelId = '') => {
    const entry = { entry_id: entryId, entry_type: entryType, channel_id: channelId };
    reportArticleRead({ entry_list: [entry], read_mode: ReadMode.Manual }).catch(() => {});
    markAsRead(channelId, '', entryId);
  });
  useEffect(() => {
    playerService.setReportReadCallback((...heard) => reportRead(...heard));
    return () => playerService.setReportReadCallback(null);
  }, []);
}
