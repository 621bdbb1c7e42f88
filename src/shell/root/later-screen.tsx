import { screens } from './screens';

/** Android has all screens in its bundle; only browsers have to download them. */
export function fetchLaterScreens() {}

/** Returns a route's component, which runs the screen's modules when it first renders. */
export function laterScreen(name: keyof typeof screens) {
  return function LaterScreen() {
    const Screen = screens[name]();
    return <Screen />;
  };
}
