import { Alert } from 'react-native';

import { CONFIRM_ONLY, type AlertButton } from './alert-button';

/** The system's own dialog, with one confirming button unless told otherwise. */
export function systemAlert(
  title: string,
  message?: string,
  buttons: AlertButton[] = CONFIRM_ONLY,
): void {
  Alert.alert(title, message, buttons);
}
