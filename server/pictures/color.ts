import { hash } from '../random';

const HUES = [8, 24, 38, 96, 148, 172, 192, 208, 224, 252, 286, 332];

export function hueOf(seed: string): number {
  return HUES[hash(seed) % HUES.length] ?? 208;
}

export function hsl(hue: number, saturation: number, lightness: number): string {
  const spread = (saturation / 100) * Math.min(lightness / 100, 1 - lightness / 100);
  const channel = (offset: number) => {
    const k = (offset + hue / 30) % 12;
    const value = lightness / 100 - spread * Math.max(-1, Math.min(k - 3, 9 - k, 1));
    return Math.round(value * 255)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${channel(0)}${channel(8)}${channel(4)}`;
}

/** The theme colours that match images with the same seed. */
export function themeColor(seed: string) {
  const hue = hueOf(seed);
  return {
    low_lightness_rgb: hsl(hue, 38, 34),
    high_lightness_rgb: hsl(hue, 58, 74),
    rgb_2: hsl(hue, 34, 18),
    rgb_3: hsl(hue, 36, 26),
    rgb_4: hsl(hue, 36, 40),
    rgb_8: hsl(hue, 62, 76),
  };
}
