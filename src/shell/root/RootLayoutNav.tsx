import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { DarkTheme, DefaultTheme, ThemeProvider } from 'expo-router';
import { StatusBar } from 'expo-status-bar';

import { useTheme } from '@/ui/theme';
import { ToastRoot } from '@/ui/ToastRoot';

import { RootStack } from './RootStack';

/** The running app: its stack of screens and what floats above them. */
export function RootLayoutNav() {
  const { colorScheme } = useTheme();
  const dark = colorScheme === 'dark';
  return (
    <ThemeProvider value={dark ? DarkTheme : DefaultTheme}>
      <BottomSheetModalProvider>
        <RootStack />
        <StatusBar style={dark ? 'light' : 'dark'} />
        <ToastRoot />
      </BottomSheetModalProvider>
    </ThemeProvider>
  );
}
