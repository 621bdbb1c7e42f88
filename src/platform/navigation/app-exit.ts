import { BackHandler, Platform } from 'react-native';

/** Returns false where an app can't close itself, as on iOS and in browsers. */
export function exitApp(): boolean {
  if (Platform.OS !== 'android') return false;
  BackHandler.exitApp();
  return true;
}
