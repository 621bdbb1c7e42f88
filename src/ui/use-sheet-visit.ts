import { type RefObject, useRef } from 'react';

import type { BottomSheetModalHandle } from './BottomSheetModal';

/**
 * Tells a sheet's openings apart: the answer to what was asked in one must not close another, which
 * may be about something else by then.
 */
export function useSheetVisit(sheet: RefObject<BottomSheetModalHandle | null>) {
  const visit = useRef(0);
  return {
    /** The sheet has to call it. */
    onDismiss: () => {
      visit.current += 1;
    },
    /** Gives what closes the sheet as it is open now, and does nothing once that is over. */
    closer: () => {
      const asked = visit.current;
      return async () => {
        if (visit.current === asked) await sheet.current?.dismiss();
      };
    },
  };
}
