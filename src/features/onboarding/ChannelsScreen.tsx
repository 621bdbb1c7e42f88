import { useState } from 'react';

import { useRouteParams } from '@/platform/navigation/route-params';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useChannelSearch } from '@/services/query/channels';
import { joinPages } from '@/services/query/paging';
import { useAnalytics } from '@/shell/analytics/analytics';
import { Button } from '@/ui/Button';

import { ChannelList } from './ChannelList';
import { ChannelSearchBar } from './ChannelSearchBar';
import { InterestChips } from './InterestChips';
import { readRouteParams } from './interests';
import { StepScreen } from './StepScreen';
import { useChannelSelection } from './use-channel-selection';
import { useFinishOnboarding } from './use-finish-onboarding';
import { useStepEvents } from './use-step-events';

const MIN_CHANNELS = 3;
const PAGE_SIZE = 30;

/** Last onboarding step: recommends channels, and subscribes to those that the user selects. */
export function ChannelsScreen() {
  useStepEvents('subscription');
  const { capture } = useAnalytics();
  const interests = readRouteParams(useRouteParams<'interests' | 'interestNames'>());
  const [text, setText] = useState('');
  const [selectedInterest, setSelectedInterest] = useState<number | null>(null);
  const { finish, finishing } = useFinishOnboarding();

  const categories =
    selectedInterest === null ? interests.map(({ category }) => category) : [selectedInterest];
  const search = useChannelSearch({
    keyword: text || undefined,
    categories: text ? [] : categories,
    limit: PAGE_SIZE,
  });
  const channels = joinPages(
    search.data?.pages,
    (page) => page?.channels,
    ({ channel_id }) => channel_id,
  );
  const { chosen, isChosen, toggle } = useChannelSelection(
    !text && selectedInterest === null ? channels : [],
  );

  const toggleChannel = (channel: SubscriptionChannel) => {
    if (!toggle(channel)) return;
    capture('onboarding_channel_subscribed', {
      channel_id: channel.channel_id,
      from_search: text !== '',
    });
  };

  const isEnough = chosen.length >= MIN_CHANNELS;
  return (
    <StepScreen
      title={`尝试至少订阅 *${MIN_CHANNELS}* 个频道`}
      subtitle="以下是为你推荐的一些频道，帮助你开始"
      footerGap={24}
      footer={
        <Button
          variant="gradient"
          size="large"
          label={
            isEnough
              ? `下一步 · 已选 ${chosen.length} 个`
              : `请订阅至少 (${chosen.length}/${MIN_CHANNELS}) 个以继续`
          }
          disabled={!isEnough}
          busy={finishing}
          onPress={() => finish(chosen.map(({ channel_id }) => channel_id))}
        />
      }
    >
      <ChannelSearchBar
        text={text}
        onChangeText={setText}
        onFocus={() => capture('onboarding_search_clicked')}
      />
      {interests.length > 0 && !text && (
        <InterestChips
          interests={interests}
          current={selectedInterest}
          onChange={setSelectedInterest}
        />
      )}
      <ChannelList
        search={search}
        channels={channels}
        isChosen={isChosen}
        onToggle={toggleChannel}
      />
    </StepScreen>
  );
}
