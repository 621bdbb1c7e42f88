import { colorToRgba } from '@/ui/format/color';

/** The highest luminance at which white text has a contrast of 4.5 to 1. */
const MAX_LUMINANCE = 1.05 / 4.5 - 0.05;
const GAMMA = 2.2;

function luminanceOf(color: string): number {
  const rgba = colorToRgba(color);
  if (!rgba) return 1;
  const linear = (channel: number) => (channel / 255) ** GAMMA;
  return 0.2126 * linear(rgba.r) + 0.7152 * linear(rgba.g) + 0.0722 * linear(rgba.b);
}

/**
 * The opacity, from 0 to 1, that a black layer over these colours needs, so that white text is
 * readable on all of them.
 */
export function shadeFor(colors: readonly string[]): number {
  const brightest = Math.max(...colors.map(luminanceOf));
  return brightest <= MAX_LUMINANCE ? 0 : 1 - (MAX_LUMINANCE / brightest) ** (1 / GAMMA);
}
