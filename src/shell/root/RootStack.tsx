import { Stack } from 'expo-router';

import { SCREEN_BACKGROUND } from '@/shell/screen-background';
import { ScreenFrame } from '@/shell/ScreenFrame';
import { useTheme } from '@/ui/theme';

/** The app's root stack: the tabs, and every route group that opens above them. */
export function RootStack() {
  const { colorScheme } = useTheme();
  const withoutHeader = { headerShown: false } as const;
  return (
    <Stack
      screenLayout={({ route, children }) => (
        <ScreenFrame wide isTab={route.name === '(tabs)'}>
          {children}
        </ScreenFrame>
      )}
      screenOptions={{
        animation: 'slide_from_right',
        animationMatchesGesture: true,
        contentStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      <Stack.Screen name="(tabs)" options={{ ...withoutHeader, title: '我的' }} />
      <Stack.Screen
        name="(modals)"
        options={{
          ...withoutHeader,
          presentation: 'transparentModal',
          animation: 'none',
          contentStyle: { backgroundColor: 'transparent' },
        }}
      />
      <Stack.Screen
        name="(player)"
        options={{
          ...withoutHeader,
          presentation: 'fullScreenModal',
          animation: 'slide_from_bottom',
        }}
      />
      <Stack.Screen name="(settings)" options={withoutHeader} />
      <Stack.Screen name="(devtools)" options={withoutHeader} />
      <Stack.Screen name="(article)" options={withoutHeader} />
      <Stack.Screen name="(daily)" options={withoutHeader} />
      <Stack.Screen name="(custom-brief)" options={withoutHeader} />
      <Stack.Screen name="(channel)" options={withoutHeader} />
      <Stack.Screen name="(collection)" options={withoutHeader} />
      <Stack.Screen name="(topic)" options={withoutHeader} />
      <Stack.Screen name="(search)" options={withoutHeader} />
      <Stack.Screen name="(common)" options={withoutHeader} />
      <Stack.Screen name="(onboarding)" options={withoutHeader} />
      <Stack.Screen name="(share)" options={withoutHeader} />
      <Stack.Screen name="channel-list" options={withoutHeader} />
      <Stack.Screen name="share-resolve" options={withoutHeader} />
      <Stack.Screen name="+not-found" options={{ ...withoutHeader, animation: 'none' }} />
      <Stack.Screen name="s/[shareId]" options={withoutHeader} />
      <Stack.Screen name="app/[appId]/oauth" options={{ ...withoutHeader, animation: 'none' }} />
    </Stack>
  );
}
