import { AccountChangedError, isAuthFailure } from '@/services/http/errors';
import { toast } from '@/ui/toast';

import { isLoginModalOpen } from './auth/login-modal';

/**
 * Whether an error needs no message, because the login screen is already open, or because the user
 * has logged out or switched accounts since the request.
 */
export const needsNoMessage = (error: unknown): boolean =>
  error instanceof AccountChangedError || (isAuthFailure(error) && isLoginModalOpen());

/** Shows a toast for a failed request, unless the error needs no message. */
export function toastFailure(error: unknown, message = '操作失败，请重试'): void {
  if (!needsNoMessage(error)) toast.text(message);
}
