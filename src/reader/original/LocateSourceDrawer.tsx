/*
 * Puts the list of sources in a side drawer that stays mounted while closed, and lets the back
 * button close it while it is open.
 */
import { useEffect, useEffectEvent } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { onBackButton } from '@/platform/back-button';
import { useColors } from '@/ui/theme';

import { LocateSourceList } from './LocateSourceList';
import { SideDrawer } from './SideDrawer';
import type { WebLocateSource } from './web-locate-sources';

interface LocateSourceDrawerProps {
  open: boolean;
  sources: WebLocateSource[];
  /** The drawer stays open: the chosen page slides over it. */
  onSelect: (source: WebLocateSource) => void;
  onClose: () => void;
}

/** The originals that an outline point cites. */
export function LocateSourceDrawer({ open, sources, onSelect, onClose }: LocateSourceDrawerProps) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();

  // As an effect event it calls the newest onClose, though the subscription below is renewed only
  // when open changes.
  const goBack = useEffectEvent(() => {
    onClose();
    return true;
  });
  // The effect hands back what onBackButton returns as its cleanup, which runs on closing and on
  // unmounting.
  useEffect(() => (open ? onBackButton(() => goBack()) : undefined), [open]);

  return (
    <SideDrawer
      isOpen={open}
      onClose={onClose}
      keepMounted
      zIndex={75}
      backgroundColor={colors.bg_container}
    >
      <LocateSourceList sources={sources} onSelect={onSelect} paddingBottom={bottom + 8} />
    </SideDrawer>
  );
}
