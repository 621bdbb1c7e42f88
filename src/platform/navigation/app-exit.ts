import { BackHandler, Platform } from 'react-native';

/** Leaves the app; false where the system lets no app end itself. */
export function exitApp(): boolean {
  if (Platform.OS !== 'android') return false;
  BackHandler.exitApp();
  return true;
}
