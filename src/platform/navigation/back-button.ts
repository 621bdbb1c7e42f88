import { BackHandler } from 'react-native';

/**
 * Going back calls `close` instead, while an overlay is open. With several overlays, the newest one
 * closes first. Returns a function that removes the handler.
 */
export function addBackHandler(close: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    close();
    return true;
  });
  return () => subscription.remove();
}
