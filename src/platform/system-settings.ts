import { Linking } from 'react-native';

/** Opens the app's own page in the system settings. Rejects if that isn't possible. */
export function openAppSettings(): Promise<void> {
  return Linking.openSettings();
}
