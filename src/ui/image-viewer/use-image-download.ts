import { toast } from '@/ui/toast';
import { useAlbumSave } from '@/ui/use-album-save';

import { saveImageToAlbum, type SaveOptions } from './save-image';

/** Downloads images to the phone's album and shows the result in a toast. */
export function useImageDownload(options?: SaveOptions) {
  const { saving, start, ...consent } = useAlbumSave(async (url) =>
    toast.text(await saveImageToAlbum(url, options)),
  );
  return {
    ...consent,
    downloading: saving,
    download: async (url: string) => {
      if (url) await start(url);
      else toast.text('无法获取图片信息');
    },
  };
}
