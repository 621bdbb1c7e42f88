import { useRef, useState } from 'react';

import { hasPhotoPermission } from '@/platform/files/photo-library';

import { toast } from '../toast';
import { saveImageToAlbum, type SaveOptions } from './save-image';

/** Saves pictures to the album, one at a time, after explaining what the permission is for. */
export function useImageDownload(options?: SaveOptions) {
  const [downloading, setDownloading] = useState(false);
  /** The picture that waits for the reader's consent. */
  const [askingFor, setAskingFor] = useState<string | null>(null);
  const busyRef = useRef(false);

  const save = async (address: string) => {
    setAskingFor(null);
    setDownloading(true);
    toast.text(await saveImageToAlbum(address, options));
    setDownloading(false);
    busyRef.current = false;
  };

  const download = async (address: string) => {
    if (!address) return toast.text('无法获取图片信息');
    if (busyRef.current) return;
    busyRef.current = true;
    if (await hasPhotoPermission().catch(() => false)) await save(address);
    else setAskingFor(address);
  };

  const refuse = () => {
    setAskingFor(null);
    busyRef.current = false;
  };

  return {
    downloading,
    asking: askingFor !== null,
    download,
    consent: () => (askingFor ? save(askingFor) : undefined),
    refuse,
  };
}
