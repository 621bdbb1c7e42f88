import { Stack } from 'expo-router';

import { SCREEN_BACKGROUND } from '@/shell/screen-background';
import { ScreenFrame } from '@/shell/ScreenFrame';
import { useTheme } from '@/ui/theme';

/** The app's root stack: the tabs, and every route group that opens above them. */
export function RootStack() {
  const { colorScheme } = useTheme();
  const bare = { headerShown: false } as const;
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
      <Stack.Screen name="(tabs)" options={{ ...bare, title: '我的' }} />
      <Stack.Screen
        name="(modals)"
        options={{
          ...bare,
          presentation: 'transparentModal',
          animation: 'none',
          contentStyle: { backgroundColor: 'transparent' },
        }}
      />
      <Stack.Screen
        name="(player)"
        options={{ ...bare, presentation: 'fullScreenModal', animation: 'slide_from_bottom' }}
      />
      <Stack.Screen name="(settings)" options={bare} />
      <Stack.Screen name="(devtools)" options={bare} />
      <Stack.Screen name="(article)" options={bare} />
      <Stack.Screen name="(daily)" options={bare} />
      <Stack.Screen name="(custom-brief)" options={bare} />
      <Stack.Screen name="(channel)" options={bare} />
      <Stack.Screen name="(collection)" options={bare} />
      <Stack.Screen name="(topic)" options={bare} />
      <Stack.Screen name="(search)" options={bare} />
      <Stack.Screen name="(common)" options={bare} />
      <Stack.Screen name="(onboarding)" options={bare} />
      <Stack.Screen name="(share)" options={bare} />
      <Stack.Screen name="channel-list" options={bare} />
      <Stack.Screen name="share-resolve" options={bare} />
      <Stack.Screen name="+not-found" options={{ ...bare, animation: 'none' }} />
      <Stack.Screen name="s/[shareId]" options={bare} />
      <Stack.Screen name="app/[appId]/oauth" options={{ ...bare, animation: 'none' }} />
    </Stack>
  );
}
