import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { Slot, useNavigation } from 'expo-router';

import { CoveredBySheets } from '@/ui/CoveredBySheets';
import { InsideLoginContext, useOverlay } from '@/ui/overlays';

export default function ModalsLayout() {
  return (
    <InsideLoginContext value>
      <LoginWindow />
    </InsideLoginContext>
  );
}

/** Has its own `BottomSheetModalProvider`, so that the login's sheets open on top of the login. */
function LoginWindow() {
  const navigation = useNavigation();
  // Removes only this route, even if another screen is on top of it.
  useOverlay(true, () =>
    navigation.dispatch({
      type: 'POP',
      payload: { count: 1 },
      target: navigation.getState()?.key,
    }),
  );
  return (
    <BottomSheetModalProvider>
      <CoveredBySheets>
        <Slot />
      </CoveredBySheets>
    </BottomSheetModalProvider>
  );
}
