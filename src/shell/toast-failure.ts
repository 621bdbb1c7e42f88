import { systemAlert } from '@/platform/alert';
import { isAuthFailure } from '@/services/http/errors';
import { toast } from '@/ui/toast';

/** Tells that a call failed; silent when the login has ended, for which the reader is asked anyway. */
export function toastFailure(error: unknown, message = '操作失败，请重试'): void {
  if (isAuthFailure(error)) return;
  toast.text(message);
}

/** The same by the system's dialog, for what the reader shouldn't miss. */
export function alertFailure(error: unknown, message: string, title = '错误'): void {
  if (!isAuthFailure(error)) systemAlert(title, message);
}
