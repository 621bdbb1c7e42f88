import { type RefObject, useRef } from 'react';

import type { BottomSheetModalHandle } from './BottomSheetModal';

/**
 * Closes a sheet after a request that was sent from it, unless the user has closed the sheet before
 * the response arrives, and perhaps opened it again for something else.
 */
export function useSheetOpening(sheet: RefObject<BottomSheetModalHandle | null>) {
  const closeCount = useRef(0);
  return {
    /** Pass this to the sheet's `onDismiss`. */
    onDismiss: () => {
      closeCount.current += 1;
    },
    /** Call it before the request. The returned function closes only this opening of the sheet. */
    closer: () => {
      const countAtRequest = closeCount.current;
      return async () => {
        if (closeCount.current === countAtRequest) await sheet.current?.dismiss();
      };
    },
  };
}
