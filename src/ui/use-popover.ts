import { useState } from 'react';

/** Where a popover stands, once it has been opened; it keeps its place while it fades out. */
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
