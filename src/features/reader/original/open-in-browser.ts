import { openInBrowser } from '@/platform/system-browser';
import { toast } from '@/ui/toast';

/** Shows an original in the system's browser; a failure is told to the reader. */
export async function openOriginalInSystemBrowser(url: string | Promise<string>): Promise<void> {
  try {
    await openInBrowser(typeof url === 'string' ? url.trim() : url);
  } catch (error) {
    console.error('[original-link] 打开原文失败', error);
    toast.text('打开失败，请稍后再试');
  }
}
