import { BackHandler } from 'react-native';

/** Calls the newest listener first; one that returns true has dealt with the press. */
export function onBackButton(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}
