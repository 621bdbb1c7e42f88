import { useFocusEffect, useNavigation, useRouter } from 'expo-router';
import { useCallback, useState } from 'react';

import { toast } from '@/ui/toast';
import { useLatestRequest } from '@/ui/use-latest-request';

import { setExpandedPassage } from './expanded-passage';
import { buildPassageUrl } from './locate-anchor';
import { openOriginalInSystemBrowser } from './open-in-browser';
import { OriginalWebDrawer } from './OriginalWebDrawer';
import { opensInApp } from './use-open-original';

/** The original page to show, and the passage to find in it. */
export interface LocateTarget {
  url: string;
  anchor?: string;
  /** Incremented with every request. */
  anchorNonce: number;
}

/**
 * `locateOriginal` opens an original page at a cited passage: in a drawer, in the column beside the
 * article if `docked`, or in the system's browser if the app can't run scripts in the page.
 */
export function useLocateOriginal({ docked = false } = {}) {
  const router = useRouter();
  const navigation = useNavigation();
  const [target, setTarget] = useState<LocateTarget>();
  const [isOpen, setIsOpen] = useState(false);
  /** Drops passages that arrive after the user requested another one or closed the page. */
  const requests = useLatestRequest();

  const resetTarget = useCallback(() => {
    requests.drop();
    setTarget(undefined);
    setIsOpen(false);
  }, [requests]);
  useFocusEffect(useCallback(() => resetTarget, [resetTarget]));

  const show = (url: string, anchor?: string) =>
    setTarget((previous) => ({
      url,
      anchor: anchor?.trim() || undefined,
      anchorNonce: (previous?.anchorNonce ?? 0) + 1,
    }));

  /** Inside the app, the page opens immediately, even if its passage is still being fetched. */
  const locateOriginal = async (untrimmedUrl: string, anchor?: string | Promise<string>) => {
    const url = untrimmedUrl.trim();
    if (!url || !navigation.isFocused()) return;
    const isNewest = requests.begin();

    if (!opensInApp(url)) {
      const toPassageUrl = (passage = '') => buildPassageUrl(url, passage.trim());
      await openOriginalInSystemBrowser(
        anchor instanceof Promise ? anchor.then(toPassageUrl) : toPassageUrl(anchor),
      );
      return;
    }

    show(url, anchor instanceof Promise ? undefined : anchor);
    setIsOpen(true);
    const passage = await anchor;
    if (passage === undefined || !isNewest()) return;
    if (!passage.trim()) toast.text('未能在原文中定位到该段落');
    else if (anchor instanceof Promise) show(url, passage);
  };

  const handleExpand = (untrimmedUrl: string) => {
    const url = untrimmedUrl.trim();
    if (!/^https?:\/\//i.test(url) || !navigation.isFocused()) return;
    setExpandedPassage(target?.anchor ? { url: target.url, text: target.anchor } : undefined);
    resetTarget();
    router.push({ pathname: '/original-web', params: { url } });
  };

  const close = () => {
    requests.drop();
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
    isDrawerOpen: isOpen && !!target && !docked,
    locateTarget: docked ? target : undefined,
    resetTarget,
    handleExpand,
  };
}
