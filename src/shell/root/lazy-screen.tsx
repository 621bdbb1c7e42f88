import { screens } from './screens';

/** Android has all screens in its bundle; only browsers have to download them. */
export function prefetchScreens() {}

/** Returns a route's component, which runs the screen's modules when it first renders. */
export function lazyScreen(name: keyof typeof screens) {
  return function LazyScreen() {
    const Screen = screens[name]();
    return <Screen />;
  };
}
