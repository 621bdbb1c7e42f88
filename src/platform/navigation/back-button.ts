import { BackHandler } from 'react-native';

/**
 * While something lies over the page, going back closes that in place of the page: the newest
 * first. Returns how to let go of the button.
 */
export function holdBackButton(close: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    close();
    return true;
  });
  return () => subscription.remove();
}
