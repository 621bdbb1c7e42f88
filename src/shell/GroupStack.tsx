import { Stack } from 'expo-router';
import type { ComponentProps } from 'react';

import { useTheme } from '@/ui/theme';

export const SCREEN_BACKGROUND = { light: '#f2f2f2', dark: '#171717' } as const;

type StackProps = ComponentProps<typeof Stack>;

/** The stack of a route group: no navigator headers, screens slide in over the plain background. */
export function GroupStack({ screenOptions, ...props }: StackProps) {
  const { colorScheme } = useTheme();
  return (
    <Stack
      {...props}
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_right',
        contentStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
        ...(screenOptions as object),
      }}
    />
  );
}

GroupStack.Screen = Stack.Screen;
