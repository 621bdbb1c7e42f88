import { useState } from 'react';

/**
 * State of a popover and of its anchor, such as the position at which it opens. `anchor` is
 * undefined only before the first opening.
 */
export function usePopover<Anchor>() {
  const [anchor, setAnchor] = useState<Anchor>();
  const [isOpen, setOpen] = useState(false);
  return {
    anchor,
    isOpen,
    open: (at: Anchor) => {
      setAnchor(at);
      setOpen(true);
    },
    close: () => setOpen(false),
  };
}
