import { useEffect, useRef } from 'react';

import { useActiveTabPress } from '@/shell/use-active-tab-press';

/** The refresh starts after the scroll to the top, which takes about this long, in milliseconds. */
const SCROLL_TO_TOP_MS = 300;

/** Scrolls to the top and refreshes when the user presses the button of the current tab again. */
export function useTabPressRefresh(
  isActive: boolean,
  goToTop: () => void,
  refresh: () => unknown,
): void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useActiveTabPress(() => {
    if (!isActive) return;
    goToTop();
    clearTimeout(timer.current);
    timer.current = setTimeout(refresh, SCROLL_TO_TOP_MS);
  });
  useEffect(() => () => clearTimeout(timer.current), []);
}
