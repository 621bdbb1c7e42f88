import { BackHandler } from 'react-native';

/**
 * For an open overlay: going back calls `close` and doesn't leave the screen. If several overlays
 * are open, the newest one closes first. Returns a function that removes the handler.
 */
export function addBackHandler(close: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    close();
    return true;
  });
  return () => subscription.remove();
}
