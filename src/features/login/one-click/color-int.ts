const HSLA = /^hsla?\(\s*([\d.]+)\s*,\s*([\d.]+)%?\s*,\s*([\d.]+)%?\s*(?:,\s*([\d.]+)\s*)?\)$/i;

/**
 * Converts an hsl or hsla colour to the signed ARGB integer that the carrier's SDK expects.
 * Transparent colours are blended with white.
 */
export function hslaToColorInt(text: string): number {
  const match = HSLA.exec(text);
  if (!match) return colorInt('#000000');
  const [hue = 0, saturation = 0, lightness = 0, alpha = 1] = match
    .slice(1)
    .map((part) => (part === undefined ? undefined : Number(part)));
  const l = lightness / 100;
  const a = (saturation / 100) * Math.min(l, 1 - l);
  const channels = [0, 8, 4].map((n) => {
    const k = (n + hue / 30) % 12;
    const value = l - a * Math.max(Math.min(k - 3, 9 - k, 1), -1);
    const overWhite = value * alpha + (1 - alpha);
    return Math.round(overWhite * 255)
      .toString(16)
      .padStart(2, '0');
  });
  return colorInt(`#${channels.join('')}`);
}

function colorInt(hex: string): number {
  return Number.parseInt(`FF${hex.slice(1)}`, 16) | 0;
}
