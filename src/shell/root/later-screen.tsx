import { screens } from './screens';

/** A phone has them all. */
export function fetchLaterScreens() {}

/** A route's screen. */
export function laterScreen(name: keyof typeof screens) {
  return function LaterScreen() {
    const Screen = screens[name]();
    return <Screen />;
  };
}
