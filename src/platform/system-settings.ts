import { Linking } from 'react-native';

/** Opens the app's own page in the system settings; rejects when it can't. */
export function openAppSettings(): Promise<void> {
  return Linking.openSettings();
}
