import { OSS_DOMAIN } from '@/settings';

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
  const separator = url.includes('?') ? '&' : '?';
  return `${url}${separator}x-oss-process=image/resize,w_${width},h_${height},m_fill${format}`;
}
