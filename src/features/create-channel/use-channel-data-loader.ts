import { useFocusEffect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';

import { editStoredChannel, useCreateChannelStore } from '@/components/channel/channel-draft';
import { getChannel } from '@/services/api/channels';
import { useFailureAlert } from '@/shell/use-screen-alert';
import { useLatestRequest } from '@/ui/use-latest-request';

type LoadingStatus = 'running' | 'failed' | 'done';

/** Whether the draft holds an unfinished edit of this channel, which the user can continue. */
function isInDraft(channelId: string): boolean {
  const draft = useCreateChannelStore.getState();
  const isFilled = draft.channelName !== '' || draft.selectedSources.length > 0;
  return draft.channelId === channelId && isFilled;
}

/** Loads an existing channel into the draft, unless the draft holds an unfinished edit of it. */
export function useChannelDataLoader(channelId = '') {
  const [state, setState] = useState<LoadingStatus>(() =>
    isInDraft(channelId) ? 'done' : 'running',
  );
  const latestRequest = useLatestRequest();
  const alertFailure = useFailureAlert();

  const load = useCallback(async () => {
    const isNewest = latestRequest.begin();
    const draft = useCreateChannelStore.getState();
    // Read before `clearAll`: the loaded channel keeps the draft's avatar colour.
    const { color } = draft.avatarConfig;
    draft.clearAll();
    setState('running');
    try {
      const response = channelId ? await getChannel({ channel_id: channelId }) : undefined;
      if (!isNewest()) return;
      const channel = response?.subscription_channel;
      if (!channel) throw new Error('There is no such channel');
      editStoredChannel({ ...channel, channel_id: channelId }, color);
      setState('done');
    } catch (error) {
      if (!isNewest()) return;
      console.warn('Failed to load channel data:', error);
      setState('failed');
      alertFailure(error, '加载频道数据失败');
    }
  }, [channelId, latestRequest, alertFailure]);

  const isLoaded = useRef(false);
  useFocusEffect(
    useCallback(() => {
      // The user may have created or edited another channel in a screen above this one.
      const isThisChannel = isLoaded.current
        ? useCreateChannelStore.getState().channelId === channelId
        : isInDraft(channelId);
      isLoaded.current = true;
      if (isThisChannel) setState('done');
      else void load();
      // A response that arrives after the user has left would overwrite a newer draft.
      return latestRequest.drop;
    }, [channelId, load, latestRequest]),
  );
  return { isLoading: state === 'running', hasFailed: state === 'failed', reload: load };
}
