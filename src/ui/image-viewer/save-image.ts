import { isPlainFileName } from '@/platform/files/file-name';
import { deleteFile, downloadToFile } from '@/platform/files/files';
import { requestPhotoAddPermission, saveToPhotoLibrary } from '@/platform/files/photo-library';

/** Only by such a name does the phone's album know a picture; many image hosts use none. */
const PICTURE_NAME = /^[\w.()%-]+\.(avif|bmp|gif|heic|jpe?g|png|svg|webp)$/i;

/** The address's own name where it is a picture's and can't lead out of its folder, else a new one. */
export function getImageFileName(address: string): string {
  const path = address.split('?')[0] ?? '';
  const name = path.slice(path.lastIndexOf('/') + 1);
  return PICTURE_NAME.test(name) && isPlainFileName(name) ? name : `image_${Date.now()}.jpg`;
}

export interface SaveOptions {
  fileName?: () => string;
  /** What the reader is told, where it isn't what the image viewer says. */
  texts?: { saved: string; notDownloaded: string; notSaved: string };
}

/** Downloads a picture into the phone's photo album. Resolves to what the reader is to be told. */
export async function saveImageToAlbum(
  address: string,
  { fileName, texts }: SaveOptions = {},
): Promise<string> {
  try {
    const { status, uri } = await downloadToFile(
      address,
      fileName?.() ?? getImageFileName(address),
    );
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
