import type { ThemeColor } from '@/services/api/types/common';
import { colorToRgba, hexToRgba } from '@/ui/format/color';

import { DEFAULT_THEME_COLOR } from './article-data';

/** Whether there is a cover image, and the colours that fade it into the article's theme colour. */
export function resolveCoverLayers(imageUrl: string, themeColor: ThemeColor = DEFAULT_THEME_COLOR) {
  const coverColor = themeColor.low_lightness_rgb ?? '';
  const backgroundColor = hexToRgba(coverColor) ? coverColor : '#666666';
  return {
    showImage: imageUrl !== '',
    backgroundColor,
    gradientColors: [
      hexToRgba(backgroundColor, 0) ?? 'rgba(0, 0, 0, 0)',
      hexToRgba(backgroundColor, 0.5) ?? 'rgba(0, 0, 0, 0.5)',
      backgroundColor,
    ] as const,
  };
}

const TINT_SHARE = 0.6;

/**
 * Colour of the floating buttons: the article's tint mixed with the cover colour. Opaque, so that
 * text doesn't show through.
 */
export function resolveButtonFill(themeColor: ThemeColor): string {
  const { backgroundColor } = resolveCoverLayers('', themeColor);
  const cover = colorToRgba(hexToRgba(backgroundColor));
  const tint = colorToRgba(hexToRgba(themeColor.rgb_4));
  if (!cover || !tint) return backgroundColor;
  const mix = (under: number, over: number) => Math.round(under + (over - under) * TINT_SHARE);
  return `rgb(${mix(cover.r, tint.r)}, ${mix(cover.g, tint.g)}, ${mix(cover.b, tint.b)})`;
}
