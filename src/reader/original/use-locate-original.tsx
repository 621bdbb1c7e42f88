import { useFocusEffect, useNavigation, useRouter } from 'expo-router';
import { useCallback, useRef, useState } from 'react';

import { toast } from '@/ui/toast';

import { keepExpandedPassage } from './expanded-passage';
import { buildTextFragmentUrl } from './locate-anchor';
import { openOriginalInSystemBrowser } from './open-in-browser';
import { OriginalWebDrawer } from './OriginalWebDrawer';
import { opensInApp } from './use-open-original';

/** The original page to show, and the passage to find in it. */
export interface LocateTarget {
  url: string;
  anchor?: string;
  /** Raised by every request. */
  anchorNonce: number;
}

/**
 * Leads from one screen to passages in original pages, which show in a drawer, or in the screen's
 * own column when it is `docked`.
 */
export function useLocateOriginal({ docked = false } = {}) {
  const router = useRouter();
  const navigation = useNavigation();
  const [target, setTarget] = useState<LocateTarget>();
  const [isOpen, setIsOpen] = useState(false);
  /** Counts requests and closings: a passage that comes late belongs to the newest request only. */
  const latest = useRef(0);

  const resetTarget = useCallback(() => {
    latest.current += 1;
    setTarget(undefined);
    setIsOpen(false);
  }, []);
  useFocusEffect(useCallback(() => resetTarget, [resetTarget]));

  const show = (url: string, anchor?: string) =>
    setTarget((previous) => ({
      url,
      anchor: anchor?.trim() || undefined,
      anchorNonce: (previous?.anchorNonce ?? 0) + 1,
    }));

  /** The page opens at once, also while its passage is still being fetched. */
  const locateOriginal = async (address: string, anchor?: string | Promise<string>) => {
    const url = address.trim();
    if (!url || !navigation.isFocused()) return;
    const request = ++latest.current;
    const isLate = typeof anchor === 'object';

    if (!opensInApp(url)) {
      const passage = isLate ? anchor : (anchor?.trim() ?? '');
      await openOriginalInSystemBrowser(
        typeof passage === 'string'
          ? buildTextFragmentUrl(url, passage)
          : passage.then((text) => buildTextFragmentUrl(url, text)),
      );
      return;
    }

    show(url, isLate ? undefined : anchor);
    setIsOpen(true);
    if (!isLate) return;
    const passage = await anchor;
    if (request !== latest.current) return;
    if (passage.trim()) show(url, passage);
    else toast.text('未能在原文中定位到该段落');
  };

  const handleExpand = (address: string) => {
    const url = address.trim();
    if (!/^https?:\/\//i.test(url) || !navigation.isFocused()) return;
    keepExpandedPassage(target?.anchor ? { url: target.url, anchor: target.anchor } : undefined);
    resetTarget();
    router.push({ pathname: '/original-web', params: { url } });
  };

  const close = () => {
    latest.current += 1;
    setIsOpen(false);
  };

  return {
    locateOriginal,
    locateDrawer: target && !docked && (
      <OriginalWebDrawer
        url={target.url}
        open={isOpen}
        onClose={close}
        anchor={target.anchor}
        anchorNonce={target.anchorNonce}
        onExpand={handleExpand}
      />
    ),
    locateTarget: docked ? target : undefined,
    resetTarget,
    handleExpand,
  };
}
