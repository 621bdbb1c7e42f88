import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useColors } from '@/ui/theme';
import { useBackButton } from '@/ui/use-back-button';

import { LocateSourceList } from './LocateSourceList';
import { SideDrawer } from './SideDrawer';
import type { WebLocateSource } from './web-locate-sources';

interface LocateSourceDrawerProps {
  open: boolean;
  /** Whether the selected page is open on top of this drawer. */
  isCovered: boolean;
  sources: WebLocateSource[];
  /** The selected page opens on top of the drawer, which stays open. */
  onSelect: (source: WebLocateSource) => void;
  onClose: () => void;
}

/** Lists the original pages that an outline point cites. */
export function LocateSourceDrawer({
  open,
  isCovered,
  sources,
  onSelect,
  onClose,
}: LocateSourceDrawerProps) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();

  useBackButton(open, onClose);

  return (
    <SideDrawer
      label="来源"
      isOpen={open}
      isCovered={isCovered}
      onClose={onClose}
      keepMounted
      zIndex={75}
      backgroundColor={colors.bg_container}
    >
      <LocateSourceList sources={sources} onSelect={onSelect} paddingBottom={bottom + 8} />
    </SideDrawer>
  );
}
