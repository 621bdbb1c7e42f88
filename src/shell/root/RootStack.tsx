import { Stack } from 'expo-router';

import { SCREEN_BACKGROUND } from '@/shell/screen-background';
import { ScreenFrame } from '@/shell/ScreenFrame';
import { useTheme } from '@/ui/theme';

/** The app's root stack: the tabs, and every route group that opens above them. */
export function RootStack() {
  const { colorScheme } = useTheme();
  return (
    <Stack
      screenLayout={({ route, children }) => (
        <ScreenFrame wide isTab={route.name === '(tabs)'}>
          {children}
        </ScreenFrame>
      )}
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_right',
        animationMatchesGesture: true,
        contentStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      <Stack.Screen name="(tabs)" options={{ title: '我的' }} />
      <Stack.Screen
        name="(modals)"
        options={{
          presentation: 'transparentModal',
          animation: 'none',
          contentStyle: { backgroundColor: 'transparent' },
        }}
      />
      <Stack.Screen
        name="(player)"
        options={{
          presentation: 'fullScreenModal',
          animation: 'slide_from_bottom',
        }}
      />
      <Stack.Screen name="+not-found" options={{ animation: 'none' }} />
      <Stack.Screen name="app/[appId]/oauth" options={{ animation: 'none' }} />
    </Stack>
  );
}
