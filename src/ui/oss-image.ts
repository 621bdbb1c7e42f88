import { PixelRatio } from 'react-native';

import { OSS_DOMAIN } from '@/settings';

/** Adds the object storage's parameter for a resized copy of an image. */
function withProcess(url: string, process: string): string {
  return `${url}${url.includes('?') ? '&' : '?'}x-oss-process=image/${process}`;
}

/** URL of a cover image, resized to fill an area. Width and height are in points. */
export function getCoverUrl(url: string, width: number, height: number): string {
  // Limit both sides: resized by its width alone, a wide image would be lower than the area, and
  // blurry when enlarged to fill it.
  const [w, h] = [width, height].map((side) => Math.round(side * PixelRatio.get()));
  return withProcess(url, `resize,w_${w},h_${h},m_fill`);
}

/**
 * URL of a copy cropped to width × height pixels if the image is in our object storage; other URLs
 * are returned unchanged, and an empty one as `undefined`.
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
