import { useState } from 'react';

/**
 * State of a popover and its anchor. The anchor is kept after closing, so that the popover stays in
 * place while it fades out.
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
