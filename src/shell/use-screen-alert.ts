import { useNavigation } from 'expo-router';

import { systemAlert } from '@/platform/alert';
import type { AlertButton } from '@/platform/alert-button';
import { toast } from '@/ui/toast';
import { useStableCallback } from '@/ui/use-stable-callback';

import { needsNoMessage } from './toast-failure';

/**
 * Returns a function that shows a system dialog, for messages that the user shouldn't miss. If the
 * user has left the screen or opened another one on top, a toast shows the message instead.
 */
export function useScreenAlert() {
  const navigation = useNavigation();
  return useStableCallback((title: string, message: string, buttons?: AlertButton[]) => {
    if (navigation.isFocused()) systemAlert(title, message, buttons);
    else toast.text(message);
  });
}

/** Returns a function like `toastFailure` that shows the message through `useScreenAlert`. */
export function useFailureAlert() {
  const alert = useScreenAlert();
  return useStableCallback((error: unknown, message: string, title: string = '错误') => {
    if (!needsNoMessage(error)) alert(title, message);
  });
}
