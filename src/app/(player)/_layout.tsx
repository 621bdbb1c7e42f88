import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { Slot } from 'expo-router';

import { CoveredBySheets } from '@/ui/CoveredBySheets';

/** Has its own `BottomSheetModalProvider`, so that the player's sheets open on top of it. */
export default function PlayerLayout() {
  return (
    <BottomSheetModalProvider>
      <CoveredBySheets>
        <Slot />
      </CoveredBySheets>
    </BottomSheetModalProvider>
  );
}
