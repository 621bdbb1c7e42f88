import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { Slot } from 'expo-router';

import { BeneathSheets } from '@/ui/BeneathSheets';

/** Its sheets are presented above this window, so it has a host of its own. */
export default function ModalsLayout() {
  return (
    <BottomSheetModalProvider>
      <BeneathSheets>
        <Slot />
      </BeneathSheets>
    </BottomSheetModalProvider>
  );
}
