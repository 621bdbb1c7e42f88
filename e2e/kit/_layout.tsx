import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { Slot } from 'expo-router';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

// Imported for its side effect: it must see the history's first entry before the router does.
import '@/platform/navigation/back-button';
import { CoveredBySheets } from '@/ui/CoveredBySheets';
import { ThemeContextProvider } from '@/ui/theme';
import { ToastRoot } from '@/ui/ToastRoot';

export default function KitLayout() {
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <ThemeContextProvider>
        <BottomSheetModalProvider>
          <CoveredBySheets>
            <Slot />
          </CoveredBySheets>
          <ToastRoot />
        </BottomSheetModalProvider>
      </ThemeContextProvider>
    </GestureHandlerRootView>
  );
}
