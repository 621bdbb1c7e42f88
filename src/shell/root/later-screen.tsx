import { screens } from './screens';

/** A route's screen. A phone has the code of all; a browser fetches it, see the other form. */
export function laterScreen(name: keyof typeof screens) {
  return function LaterScreen() {
    const Screen = screens[name]();
    return <Screen />;
  };
}
