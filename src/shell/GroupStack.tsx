import { Stack } from 'expo-router';
import type { ReactNode } from 'react';

import { useTheme } from '@/ui/theme';

import { SCREEN_BACKGROUND } from './screen-background';
import { ScreenFrame } from './ScreenFrame';

interface GroupStackProps {
  /**
   * Names of screens that aren't opened again while they are on top with the same parameters.
   * Otherwise a second tap on a list row would open its screen twice.
   */
  once?: readonly string[];
  /** Lets the screens use the full width of a wide window. By default they are a centred column. */
  wide?: boolean;
  children?: ReactNode;
}

/** The `params` objects of all screens that have another screen of their group on top. */
const coveredScreenParams = new WeakSet<object>();

function updateCovered({ routes }: { routes: readonly { params?: object }[] }) {
  routes.forEach(({ params }, index) => {
    if (!params) return;
    if (index < routes.length - 1) coveredScreenParams.add(params);
    else coveredScreenParams.delete(params);
  });
}

type GetScreenId = (name: string, params: Record<string, unknown>) => string | undefined;

/**
 * Returns an id function for `dangerouslySingular`: instead of pushing a second screen with the
 * same id, the router moves the existing one to the top. On Android, moving a covered screen breaks
 * its touches or renders nothing, so covered screens get an id that never matches.
 */
export const singularScreenId =
  (getId: GetScreenId = (name, params) => `${name} ${JSON.stringify(params)}`): GetScreenId =>
  (name, params) =>
    coveredScreenParams.has(params) ? 'covered' : getId(name, params);

/** The stack of a route group: no navigator headers, and an error boundary around each screen. */
export function GroupStack({ once = [], wide, children }: GroupStackProps) {
  const { colorScheme } = useTheme();
  return (
    <Stack
      screenListeners={{ state: ({ data }) => updateCovered(data.state) }}
      screenLayout={({ children }) => <ScreenFrame wide={wide}>{children}</ScreenFrame>}
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_right',
        contentStyle: { backgroundColor: SCREEN_BACKGROUND[colorScheme] },
      }}
    >
      {once.map((name) => (
        <Stack.Screen key={name} name={name} dangerouslySingular={singularScreenId()} />
      ))}
      {children}
    </Stack>
  );
}

GroupStack.Screen = Stack.Screen;
