import { AccountLeftError, isAuthFailure } from '@/services/http/errors';
import { toast } from '@/ui/toast';

import { isLoginModalOpen } from './auth/login-modal';

/** The login screen that opens says enough, and a call of the last account is none of this reader's. */
export const isToldByLogin = (error: unknown): boolean =>
  error instanceof AccountLeftError || (isAuthFailure(error) && isLoginModalOpen());

/** Tells that a call failed, unless the login that opens tells it. */
export function toastFailure(error: unknown, message = '操作失败，请重试'): void {
  if (!isToldByLogin(error)) toast.text(message);
}
