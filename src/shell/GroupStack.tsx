import { Stack } from 'expo-router';
import type { ReactNode } from 'react';

import { useTheme } from '@/ui/theme';

import { SCREEN_BACKGROUND } from './screen-background';
import { ScreenFrame } from './ScreenFrame';

interface GroupStackProps {
  /**
   * Screens that open once with the same parameters. Until it is covered, the row that opens one
   * can be tapped again.
   */
  once?: readonly string[];
  /** Its screens use the whole of a wide window; others stay a column in its middle. */
  wide?: boolean;
  children?: ReactNode;
}

/** The parameters of the screens that lie beneath another one of their group. */
const covered = new WeakSet<object>();

function noteCovered({ routes }: { routes: readonly { params?: object }[] }) {
  routes.forEach(({ params }, index) => {
    if (!params) return;
    if (index < routes.length - 1) covered.add(params);
    else covered.delete(params);
  });
}

type TellApart = (name: string, params: Record<string, unknown>) => string | undefined;

/**
 * Tells a group's screens apart where `once` doesn't name them. A covered screen is none that a
 * second one could be the same as: the router would pull it up from beneath the others, after which
 * Android loses touches or draws nothing.
 */
export const openOnce =
  (tellApart: TellApart = (name, params) => `${name} ${JSON.stringify(params)}`): TellApart =>
  (name, params) =>
    covered.has(params) ? 'covered' : tellApart(name, params);

/**
 * The stack of a route group: no navigator headers, screens slide in over the plain background, and
 * the fault of one reaches no other.
 */
export function GroupStack({ once = [], wide, children }: GroupStackProps) {
  const { colorScheme } = useTheme();
  return (
    <Stack
      screenListeners={{ state: ({ data }) => noteCovered(data.state) }}
      screenLayout={({ children }) => <ScreenFrame wide={wide}>{children}</ScreenFrame>}
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_right',
        contentStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      {once.map((name) => (
        <Stack.Screen key={name} name={name} dangerouslySingular={openOnce()} />
      ))}
      {children}
    </Stack>
  );
}

GroupStack.Screen = Stack.Screen;
