import { openInBrowser } from '@/platform/system-browser';
import { toast } from '@/ui/toast';

/** Opens an original page in the system's browser. Shows a toast if that fails. */
export async function openOriginalInSystemBrowser(url: string | Promise<string>): Promise<void> {
  try {
    await openInBrowser(typeof url === 'string' ? url.trim() : url);
  } catch (error) {
    console.error('[original-link] 打开原文失败', error);
    toast.text('打开失败，请稍后再试');
  }
}
