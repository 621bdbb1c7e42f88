import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { create } from 'zustand';

import { DOUBLE_TAP } from '@/platform/double-tap';

/**
 * For a view that is there to take touches. Nobody sees it, but on a phone, gestures pass through a
 * view without a background.
 */
export const UNSEEN_GROUND = 'rgba(0, 0, 0, 0.004)';

function Shield() {
  const [isUp, setUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUp(false), DOUBLE_TAP);
    return () => clearTimeout(timer);
  }, []);
  return isUp && <View testID="tap-shield" style={styles.shield} />;
}

const usePageChanges = create(() => 0);

/** Something else lies under the reader's finger than a moment ago. */
export const shieldPage = () => usePageChanges.setState((count) => count + 1, true);

/** For a button that takes itself away: what comes up in its place would be pressed as well. */
export const afterRemoval = (remove: () => void) => () => {
  remove();
  shieldPage();
};

/**
 * Takes the second half of a double tap whose first half has brought up what it covers, which would
 * otherwise be steered, or closed again, by a tap that was never meant for it. It does so as a
 * window opens and whenever something in it gives way to something else.
 */
export function TapShield() {
  return <Shield key={usePageChanges()} />;
}

/** The shield over the app's screens and sheets; drawn once, above all that floats over them. */
export function PageShield() {
  return usePageChanges() > 0 && <TapShield />;
}

/** For a window that closes at a tap: the page comes to light beneath the finger. */
export function useShieldAfter(open: boolean): void {
  useEffect(() => (open ? shieldPage : undefined), [open]);
}

const styles = StyleSheet.create({
  shield: {
    ...StyleSheet.absoluteFill,
    zIndex: 9999,
    backgroundColor: UNSEEN_GROUND,
  },
});
