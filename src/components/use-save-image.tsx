import { deleteFile, downloadToCache } from '@/platform/files/files';
import {
  hasFullPhotoPermission,
  requestPhotoAddPermission,
  saveToPhotoLibrary,
} from '@/platform/files/photo-library';
import { PermissionDialog } from '@/ui/PermissionDialog';
import { toast } from '@/ui/toast';
import { useAlbumSave } from '@/ui/use-album-save';

interface SaveImageOptions {
  /** The word for the image in messages, such as "图片已保存到相册". */
  name: '图片' | '二维码';
  /** The reason shown in the permission dialog, such as "保存分享图片到相册". */
  purpose: string;
  filePrefix: string;
  onSaved?: () => void;
}

/** `save` saves an image to the photo album. The screen must render `PermissionHolder` once. */
export function useSaveImage({ name, purpose, filePrefix, onSaved }: SaveImageOptions) {
  const { saving, asking, start, consent, refuse } = useAlbumSave(async (address) => {
    try {
      if (!(await requestPhotoAddPermission())) {
        toast.text('需要相册权限才能保存图片');
        return;
      }
      const file = await downloadImage(address, filePrefix);
      try {
        await saveToPhotoLibrary(file);
      } finally {
        await deleteFile(file).catch(() => {});
      }
    } catch (error) {
      console.error(`保存${name}失败:`, error);
      toast.text('保存失败，请稍后重试');
      return;
    }
    onSaved?.();
    toast.success(`${name}已保存到相册`);
  }, hasFullPhotoPermission);

  const PermissionHolder = (
    <PermissionDialog
      visible={asking}
      title="申请相册权限"
      message={`潮芯需要访问您的相册权限，用于${purpose}。我们承诺不会在未经您同意的情况下使用此权限。`}
      onConfirm={() => void consent()}
      onCancel={refuse}
    />
  );
  return { isSaving: saving, save: start, PermissionHolder };
}

/** Downloads an image to the cache folder and returns the file's URI. */
export async function downloadImage(url: string, filePrefix: string): Promise<string> {
  const failure = '下载图片失败';
  try {
    const { status, uri } = await downloadToCache(url, `${filePrefix}${Date.now()}.png`);
    if (status === 200) return uri;
  } catch (cause) {
    throw new Error(failure, { cause });
  }
  throw new Error(failure);
}
