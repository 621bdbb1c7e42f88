import type { GestureResponderEvent } from 'react-native';

import type { DislikeReason } from '@/components/cards/dislike-reasons';
import { FeedbackPopover } from '@/components/cards/FeedbackPopover';
import { type ReportedCard, useCardReport } from '@/components/cards/use-card-report';
import { usePopover } from '@/ui/use-popover';

interface CardReasonsOptions extends ReportedCard {
  showChannelOption: boolean;
  isExcerpt?: boolean;
  onFeedbackSubmit: (reasons: DislikeReason[]) => void;
}

/** Asks why the user isn't interested in a card. The card must render `popover` next to itself. */
export function useNotInterestedPopover({ onFeedbackSubmit, source, ...card }: CardReasonsOptions) {
  const { anchor, isOpen, open, close } = usePopover<{ x: number; y: number }>();
  const report = useCardReport({ ...card, source });
  return {
    openAt: open,
    onLongPress: ({ nativeEvent }: GestureResponderEvent) => {
      report('long_press_feedback_recommend');
      open({ x: nativeEvent.pageX, y: nativeEvent.pageY });
    },
    popover: anchor && (
      <FeedbackPopover
        {...card}
        visible={isOpen}
        anchorPosition={anchor}
        onClose={close}
        onConfirm={onFeedbackSubmit}
      />
    ),
  };
}
