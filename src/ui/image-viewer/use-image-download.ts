import { toast } from '../toast';
import { useAlbumSave } from '../use-album-save';
import { saveImageToAlbum, type SaveOptions } from './save-image';

/** Downloads images to the phone's album and shows the result in a toast. */
export function useImageDownload(options?: SaveOptions) {
  const { saving, start, ...consent } = useAlbumSave(async (address) =>
    toast.text(await saveImageToAlbum(address, options)),
  );
  return {
    ...consent,
    downloading: saving,
    download: async (address: string) => {
      if (address) await start(address);
      else toast.text('无法获取图片信息');
    },
  };
}
