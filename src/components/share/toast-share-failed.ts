import { toastFailure } from '@/shell/toast-failure';

export function toastShareFailed(error: unknown): void {
  console.error('生成分享链接失败:', error);
  toastFailure(error, '生成分享链接失败，请稍后重试');
}
