import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { Slot, useNavigation } from 'expo-router';

import { BeneathSheets } from '@/ui/BeneathSheets';
import { InFront, useLayer } from '@/ui/layers';

/** Its sheets are presented above this window, so it has a host of its own. */
export default function ModalsLayout() {
  return (
    <InFront value>
      <Window />
    </InFront>
  );
}

function Window() {
  const navigation = useNavigation();
  // Itself and nothing else, also where another page has come to lie over it.
  useLayer(true, () =>
    navigation.dispatch({
      type: 'POP',
      payload: { count: 1 },
      target: navigation.getState()?.key,
    }),
  );
  return (
    <BottomSheetModalProvider>
      <BeneathSheets>
        <Slot />
      </BeneathSheets>
    </BottomSheetModalProvider>
  );
}
