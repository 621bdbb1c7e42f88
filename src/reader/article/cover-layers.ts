/*
 * Works out, without drawing anything, whether a cover has a picture and which colours its
 * three-step fade runs through.
 */
import type { ThemeColor } from '@/services/api/types/common';
import { hexToRgba } from '@/ui/format/color';

import { DEFAULT_THEME_COLOR } from './article-data';

/** How a cover melts into the article's colour. */
export function resolveCoverLayers(imageUrl: string, themeColor: ThemeColor = DEFAULT_THEME_COLOR) {
  const own = themeColor.low_lightness_rgb ?? '';
  // hexToRgba serves here only as a test: a readable colour is kept in its own notation.
  const backgroundColor = hexToRgba(own) ? own : '#666666';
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
