import { ApiError, AUTH_FAILURE_CODES } from '@/services/api/errors';
import { toast } from '@/ui/toast';

/** Tells that a call failed; silent when the login has ended, for which the reader is asked anyway. */
export function toastFailure(error: unknown, message = '操作失败，请重试'): void {
  if (error instanceof ApiError && AUTH_FAILURE_CODES.includes(error.code)) return;
  toast.text(message);
}
