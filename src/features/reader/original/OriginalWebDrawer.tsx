import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useColors } from '@/ui/theme';

import { OriginalWebContent } from './OriginalWebContent';
import { SideDrawer } from './SideDrawer';

interface OriginalWebDrawerProps {
  url?: string;
  open: boolean;
  onClose: () => void;
  anchor?: string;
  anchorNonce?: number;
  onExpand: (url: string) => void;
}

/**
 * Shows an original page on top of the article. The page stays mounted while the drawer is closed.
 */
export function OriginalWebDrawer({
  url = '',
  open,
  onClose,
  anchor,
  anchorNonce = 0,
  onExpand,
}: OriginalWebDrawerProps) {
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  const isOpen = open && url !== '';
  return (
    <SideDrawer
      label="原文"
      isOpen={isOpen}
      onClose={onClose}
      keepMounted
      zIndex={80}
      showCloseButton={false}
      backgroundColor={colors.bg_container}
    >
      <OriginalWebContent
        url={url}
        open={isOpen}
        onClose={onClose}
        anchor={anchor}
        anchorNonce={anchorNonce}
        topInset={top}
        onExpand={onExpand}
      />
    </SideDrawer>
  );
}
