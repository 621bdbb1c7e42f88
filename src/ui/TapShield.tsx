import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { create } from 'zustand';

const DOUBLE_TAP = 300;

/**
 * Takes the second half of a double tap whose first half has brought up what it covers, which would
 * otherwise be steered, or closed again, by a tap that was never meant for it.
 */
export function TapShield() {
  const [isUp, setUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUp(false), DOUBLE_TAP);
    return () => clearTimeout(timer);
  }, []);
  return isUp && <View testID="tap-shield" style={styles.shield} />;
}

const usePageChanges = create(() => 0);

/** Another page lies under the reader's finger than a moment ago. */
export const shieldPage = () => usePageChanges.setState((count) => count + 1, true);

/** For a button that takes its own row away: the next one moves up, and would go as well. */
export const afterRemoval = (remove: () => void) => () => {
  remove();
  shieldPage();
};

/** The shield over the app's screens; drawn once, above all that floats over them. */
export function PageShield() {
  const changes = usePageChanges();
  return changes > 0 && <TapShield key={changes} />;
}

/** For a window that closes at a tap: the page comes to light beneath the finger. */
export function useShieldAfter(open: boolean): void {
  useEffect(() => (open ? shieldPage : undefined), [open]);
}

const styles = StyleSheet.create({
  shield: {
    ...StyleSheet.absoluteFill,
    zIndex: 9999,
    // Nobody sees it, but a phone's gestures pass through a view that has no ground at all.
    backgroundColor: 'rgba(0, 0, 0, 0.004)',
  },
});
