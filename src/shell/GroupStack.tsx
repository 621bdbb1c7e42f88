import { Stack } from 'expo-router';
import type { ReactNode } from 'react';

import { useTheme } from '@/ui/theme';

export const SCREEN_BACKGROUND = { light: '#f2f2f2', dark: '#171717' } as const;

/** The stack of a route group: no navigator headers, screens slide in over the plain background. */
export function GroupStack({ children }: { children?: ReactNode }) {
  const { colorScheme } = useTheme();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_right',
        contentStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      {children}
    </Stack>
  );
}

GroupStack.Screen = Stack.Screen;
