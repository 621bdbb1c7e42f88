import type { ColorSet } from '@/ui/colors';
import { withAlpha } from '@/ui/format/color';

const UNDERLINE_OPACITY = 0.7;

/** The page's CSS variables for colours: the app's colours and those of the article. */
export function pageColors(tokens: ColorSet, themeColor = '', underlineColor?: string) {
  return {
    ...tokens,
    theme_color: themeColor,
    hl_color: themeColor,
    kp_underline:
      withAlpha(underlineColor || tokens.underline_color, UNDERLINE_OPACITY) ??
      tokens.underline_color,
  };
}
