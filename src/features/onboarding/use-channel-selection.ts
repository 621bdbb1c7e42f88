import { useState } from 'react';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { toast } from '@/ui/toast';

const PRESELECTED_COUNT = 8;
const MAX_CHANNELS = 50;

/**
 * The selected channels, oldest selection first. The first recommendations are preselected once,
 * unless the user has already selected a channel.
 */
export function useChannelSelection(recommended: SubscriptionChannel[]) {
  const [chosen, setChosen] = useState<SubscriptionChannel[]>([]);
  const [hasPreselected, setHasPreselected] = useState(false);
  if (!hasPreselected && recommended.length > 0) {
    setHasPreselected(true);
    if (chosen.length === 0) setChosen(recommended.slice(0, PRESELECTED_COUNT));
  }

  const isChosen = ({ channel_id }: SubscriptionChannel) =>
    chosen.some((channel) => channel.channel_id === channel_id);

  /** Returns whether the channel was added. */
  const toggle = (channel: SubscriptionChannel): boolean => {
    if (isChosen(channel)) {
      setChosen(chosen.filter(({ channel_id }) => channel_id !== channel.channel_id));
      return false;
    }
    if (chosen.length >= MAX_CHANNELS) {
      toast.text(`最多选择 ${MAX_CHANNELS} 个频道`);
      return false;
    }
    setChosen([...chosen, channel]);
    return true;
  };

  return { chosen, isChosen, toggle };
}
