import { Alert } from 'react-native';

import { CONFIRM_ONLY, type AlertButton } from './alert-button';

/** Shows a native alert, with a single confirm button by default. */
export function systemAlert(
  title: string,
  message?: string,
  buttons: AlertButton[] = CONFIRM_ONLY,
): void {
  Alert.alert(title, message, buttons);
}
