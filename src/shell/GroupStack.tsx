import { Stack } from 'expo-router';
import type { ReactNode } from 'react';

import { useTheme } from '@/ui/theme';

export const SCREEN_BACKGROUND = { light: '#f2f2f2', dark: '#171717' } as const;

interface GroupStackProps {
  /**
   * Screens that open once with the same parameters. Until it is covered, the row that opens one
   * can be tapped again.
   */
  once?: readonly string[];
  children?: ReactNode;
}

/** Tells a group's screens apart where `once` doesn't name them. */
export const nameWithParams = (name: string, params: object) => `${name} ${JSON.stringify(params)}`;

/** The stack of a route group: no navigator headers, screens slide in over the plain background. */
export function GroupStack({ once = [], children }: GroupStackProps) {
  const { colorScheme } = useTheme();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_right',
        contentStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      {once.map((name) => (
        <Stack.Screen key={name} name={name} dangerouslySingular={nameWithParams} />
      ))}
      {children}
    </Stack>
  );
}

GroupStack.Screen = Stack.Screen;
