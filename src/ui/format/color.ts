export type Rgba = { r: number; g: number; b: number; a: number };
/** Hue in degrees; saturation, lightness and alpha as fractions. */
export type Hsla = { H: number; S: number; L: number; A: number };

/** Some colours come from the server, which may leave them out. */
type ColorText = string | null | undefined;

const NAMED_COLORS = new Map<string, [number, number, number]>([
  ['pink', [255, 192, 203]],
  ['black', [0, 0, 0]],
  ['white', [255, 255, 255]],
  ['red', [255, 0, 0]],
  ['green', [0, 255, 0]],
  ['blue', [0, 0, 255]],
  ['yellow', [255, 255, 0]],
  ['orange', [255, 165, 0]],
  ['purple', [128, 0, 128]],
  ['brown', [165, 42, 42]],
  ['gray', [128, 128, 128]],
  ['lime', [0, 255, 0]],
  ['cyan', [0, 255, 255]],
  ['magenta', [255, 0, 255]],
  ['teal', [0, 128, 128]],
  ['silver', [192, 192, 192]],
  ['olive', [128, 128, 0]],
  ['maroon', [128, 0, 0]],
]);

const DECIMAL = String.raw`(?:\d+(?:\.\d+)?|\.\d+)`;
const RGB_TEXT = new RegExp(
  String.raw`^rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*(?:,\s*(${DECIMAL})\s*)?\)$`,
  'i',
);
const HSL_TEXT = new RegExp(
  String.raw`^hsla?\(\s*(-?${DECIMAL})\s*,\s*(${DECIMAL}%)\s*,\s*(${DECIMAL}%)\s*(?:,\s*(${DECIMAL})\s*)?\)$`,
  'i',
);
const STRICT_RGB_TEXT = /^rgb\((\d+),\s*(\d+),\s*(\d+)\)$/;
const STRICT_RGBA_TEXT = new RegExp(String.raw`^rgba\((\d+),\s*(\d+),\s*(\d+),\s*(${DECIMAL})\)$`);
const HTML_COLOR =
  /(\bcolor\s*:\s*)(#[\da-fA-F]{3,8}|rgba?\(\s*\d{1,3}\s*,\s*\d{1,3}\s*,\s*\d{1,3}\s*(?:,\s*(?:0(?:\.\d+)?|1(?:\.0)?)\s*)?\)|[a-zA-Z]+)/g;

const formatRgba = ({ r, g, b, a }: Rgba) => `rgba(${r}, ${g}, ${b}, ${a})`;

function readHex(hex: string): Rgba | undefined {
  const digits = hex.length === 3 ? hex.replace(/./g, '$&$&') : hex;
  if (!/^([\da-f]{6}|[\da-f]{8})$/i.test(digits)) return undefined;
  const pair = (index: number) => Number.parseInt(digits.slice(index * 2, index * 2 + 2), 16);
  return { r: pair(0), g: pair(1), b: pair(2), a: digits.length === 8 ? pair(3) / 255 : 1 };
}

/** Converts a 3- or 6-digit hex colour, with or without "#", to `rgba(…)`; otherwise undefined. */
export function hexToRgba(color: ColorText, alpha = 1): string | undefined {
  const hex = color?.trim().replace(/^#/, '') ?? '';
  const rgba = hex.length === 8 ? undefined : readHex(hex);
  return rgba && formatRgba({ ...rgba, a: alpha });
}

/**
 * Multiplies a colour's alpha by a factor. Returns undefined for formats other than rgb, hsl and
 * hex with 3 or 6 digits.
 */
export function withAlpha(color: ColorText, factor: number): string | undefined {
  const text = color?.trim() ?? '';
  if (text.startsWith('#')) return hexToRgba(text, factor);
  for (const [name, pattern] of [
    ['rgba', RGB_TEXT],
    ['hsla', HSL_TEXT],
  ] as const) {
    const match = pattern.exec(text);
    if (match) {
      const [, first, second, third, alpha = 1] = match;
      return `${name}(${first}, ${second}, ${third}, ${Number(alpha) * factor})`;
    }
  }
  return undefined;
}

export function rgbaToHlsa(rgba: Rgba): Hsla {
  const [r, g, b] = [rgba.r / 255, rgba.g / 255, rgba.b / 255];
  const max = Math.max(r, g, b);
  const min = Math.min(r, g, b);
  const range = max - min;
  const L = (max + min) / 2;
  if (range === 0) return { H: 0, S: 0, L, A: rgba.a };
  const S = range / (L > 0.5 ? 2 - max - min : max + min);
  let sector: number;
  if (max === r) sector = (g - b) / range + (g < b ? 6 : 0);
  else if (max === g) sector = (b - r) / range + 2;
  else sector = (r - g) / range + 4;
  return { H: Math.round(sector * 60), S, L, A: rgba.a };
}

export function hlsaToRgba({ H, S, L, A }: Hsla): Rgba {
  const hue = H % 360;
  const chroma = (1 - Math.abs(2 * L - 1)) * S;
  const middle = chroma * (1 - Math.abs(((hue / 60) % 2) - 1));
  const base = L - chroma / 2;
  const sectors = [
    [chroma, middle, 0],
    [middle, chroma, 0],
    [0, chroma, middle],
    [0, middle, chroma],
    [middle, 0, chroma],
    [chroma, 0, middle],
  ] as const;
  const [r, g, b] = sectors[Math.floor(hue / 60)] ?? sectors[0];
  const channel = (value: number) => Math.round((value + base) * 255);
  return { r: channel(r), g: channel(g), b: channel(b), a: A };
}

/** Parses a hex, rgb or rgba colour, or one of the `NAMED_COLORS`. */
export function colorToRgba(color: ColorText): Rgba | undefined {
  const text = color?.trim().toLowerCase() ?? '';
  if (text.startsWith('#')) return readHex(text.slice(1));
  const named = NAMED_COLORS.get(text);
  if (named) return { r: named[0], g: named[1], b: named[2], a: 1 };
  const match = STRICT_RGB_TEXT.exec(text) ?? STRICT_RGBA_TEXT.exec(text);
  if (!match) return undefined;
  const [, r, g, b, a = 1] = match;
  return { r: Number(r), g: Number(g), b: Number(b), a: Number(a) };
}

/** Sets the colours in an HTML fragment's styles to 70% lightness, readable on a dark page. */
export function replaceHtmlColor(html: string): string {
  return html.replace(HTML_COLOR, (declaration: string, property: string, value: string) => {
    const rgba = colorToRgba(value);
    if (!rgba) return declaration;
    return property + formatRgba(hlsaToRgba({ ...rgbaToHlsa(rgba), L: 0.7 }));
  });
}
