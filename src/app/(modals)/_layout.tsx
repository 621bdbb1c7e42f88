import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { Slot, useNavigation } from 'expo-router';

import { BeneathSheets } from '@/ui/BeneathSheets';
import { InFront, useLayer } from '@/ui/layers';

/** Has its own provider, so that the login's sheets open on top of the login. */
export default function ModalsLayout() {
  return (
    <InFront value>
      <Window />
    </InFront>
  );
}

function Window() {
  const navigation = useNavigation();
  // Removes only this route, even if another screen is on top of it.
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
