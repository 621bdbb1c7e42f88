import { isPlainFileName } from '@/platform/files/file-name';
import { deleteFile, downloadToFile } from '@/platform/files/files';
import { requestPhotoAddPermission, saveToPhotoLibrary } from '@/platform/files/photo-library';

/** Android's album recognizes images only by these extensions. Many image hosts use none. */
const PICTURE_NAME = /^[\w.()%-]+\.(avif|bmp|gif|heic|jpe?g|png|svg|webp)$/i;

/**
 * Returns the file name at the end of a URL if the name has an image extension and can't point to
 * another folder. Otherwise returns a generated name.
 */
export function getImageFileName(url: string): string {
  const path = url.split('?')[0] ?? '';
  const name = path.slice(path.lastIndexOf('/') + 1);
  return PICTURE_NAME.test(name) && isPlainFileName(name) ? name : `image_${Date.now()}.jpg`;
}

export interface SaveOptions {
  fileName?: () => string;
  /** Messages for the user, if they differ from the image viewer's. */
  texts?: { saved: string; notDownloaded: string; notSaved: string };
}

/**
 * Downloads an image and saves it to the phone's album. Never rejects; resolves to the message that
 * the caller has to show.
 */
export async function saveImageToAlbum(
  url: string,
  { fileName, texts }: SaveOptions = {},
): Promise<string> {
  try {
    const { status, uri } = await downloadToFile(url, fileName?.() ?? getImageFileName(url));
    if (status !== 200) return texts?.notDownloaded ?? '无法下载图片，请重试';
    const message = await addToAlbum(uri, texts);
    await deleteFile(uri).catch((error: unknown) => {
      console.error('Delete temp file error:', error);
    });
    return message;
  } catch (error) {
    console.error('Download error:', error);
    return texts?.notDownloaded ?? ((error instanceof Error && error.message) || '下载失败');
  }
}

async function addToAlbum(fileUri: string, texts: SaveOptions['texts']): Promise<string> {
  try {
    if (!(await requestPhotoAddPermission())) return '无法保存到相册，请在设置中授予权限';
    await saveToPhotoLibrary(fileUri);
    return texts?.saved ?? '图片已保存到相册';
  } catch (error) {
    console.error('Media library error:', error);
    return texts?.notSaved ?? '下载失败';
  }
}
