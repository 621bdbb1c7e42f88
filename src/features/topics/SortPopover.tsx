import { ChoiceMenu } from '@/ui/ChoiceMenu';

import { type FeedOrder, SORT_OPTIONS } from './feed-filter';

interface SortPopoverProps {
  value: FeedOrder;
  onChange: (value: FeedOrder) => void;
}

/** Shows the current sort order and opens a menu to change it. */
export const SortPopover = (props: SortPopoverProps) => (
  <ChoiceMenu options={SORT_OPTIONS} {...props} />
);
