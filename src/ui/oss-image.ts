import { PixelRatio } from 'react-native';

import { OSS_DOMAIN } from '@/settings';

/** Asks the object storage for a worked-over copy of a picture. */
function withProcess(url: string, process: string): string {
  return `${url}${url.includes('?') ? '&' : '?'}x-oss-process=image/${process}`;
}

/** The address of a cover's copy that fills the area in which it is drawn, given in points. */
export function getCoverUrl(url: string, width: number, height: number): string {
  // Asked for by its width alone, a wide picture would come too low, and be stretched.
  const [w, h] = [width, height].map((side) => Math.round(side * PixelRatio.get()));
  return withProcess(url, `resize,w_${w},h_${h},m_fill`);
}

/**
 * The address of a copy cut to width × height pixels, where the picture lies in our object storage;
 * any other address as it is. Nothing for an empty address.
 */
export function getOssImageUrl(
  url: string | null | undefined,
  width: number,
  height: number,
): string | undefined {
  if (!url) return undefined;
  if (!url.includes(OSS_DOMAIN)) return url;
  const format = url.toLowerCase().endsWith('.ico') ? '/format,png' : '';
  return withProcess(url, `resize,w_${width},h_${height},m_fill${format}`);
}
