import { toQR } from 'toqr';

import { escapeMarkup } from '../escape';

import { drawCover, svg } from './draw';
import { HEIGHT, WIDTH } from './scenes';

const CARD_WIDTH = 750;
/** The text ends above this y position, and the footer follows it. */
const MAX_TEXT_BOTTOM = 1114;
const FOOTER_HEIGHT = 196;
const MARGIN = 48;
const COVER_HEIGHT = (CARD_WIDTH * HEIGHT) / WIDTH;
const CODE_SIZE = 132;
const FONT = `font-family="'Noto Sans CJK SC','PingFang SC',sans-serif"`;

const THEMES = [
  { paper: '#e8f5e9', ink: '#1c2b1e', accent: '#2e7d32' },
  { paper: '#e3f2fd', ink: '#17263a', accent: '#1565c0' },
  { paper: '#5c6bc0', ink: '#ffffff', accent: '#c5cae9' },
  { paper: '#1a237e', ink: '#ffffff', accent: '#9fa8da' },
] as const;

/** Punctuation that must not begin a line. */
const CLOSING = /^[，。、；：！？”’）》」』…,.;:!?)%]/;

/** Chinese characters and punctuation, which are 1 em wide. */
const WIDE = /[\u2e80-\uffff“”‘’…—]/;

/** Width in ems. Characters that aren't Chinese are about half as wide. */
const widthOf = (piece: string) =>
  [...piece].reduce((sum, character) => sum + (WIDE.test(character) ? 1 : 0.58), 0);

/**
 * Breaks lines between Chinese characters, but neither inside a word or number nor before closing
 * punctuation.
 */
function wrapLine(text: string, ems: number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const piece of text.match(/[\w.+%-]+|[\s\S]/gu) ?? []) {
    if (line && widthOf(line + piece) > ems && !CLOSING.test(piece)) {
      lines.push(line.trim());
      line = '';
    }
    line += piece;
  }
  return line.trim() ? [...lines, line.trim()] : lines;
}

function wrapText(text: string, ems: number, maxLines: number): string[] {
  const lines = text.split('\n').flatMap((line) => wrapLine(line, ems));
  if (lines.length <= maxLines) return lines;
  const last = lines[maxLines - 1] ?? '';
  return [...lines.slice(0, maxLines - 1), `${last.slice(0, -1).replace(/[，。、；：]$/, '')}…`];
}

/** A QR code of the URL. Scanners need the white background. */
function drawQrCode(address: string, x: number, y: number): string {
  const modules = toQR(address);
  const size = Math.sqrt(modules.length);
  const quietZone = 3;
  const dots = [...modules]
    .map((isDark, i) => (isDark ? `M${i % size} ${Math.floor(i / size)}h1v1h-1z` : ''))
    .join('');
  return (
    `<rect x="${x}" y="${y}" width="${CODE_SIZE}" height="${CODE_SIZE}" rx="10" fill="#fff"/>` +
    `<g transform="translate(${x} ${y}) scale(${CODE_SIZE / (size + 2 * quietZone)}) translate(${quietZone} ${quietZone})">` +
    `<path d="${dots}" fill="#111" shape-rendering="crispEdges"/></g>`
  );
}

interface SharedContent {
  /** Seed of the cover image. */
  seed: string;
  title: string;
  text: string;
}

/** The image that the app shares, in one of four colour themes. */
export function drawShareCard(
  { seed, title, text }: SharedContent,
  theme: number,
  address: string,
): string {
  const { paper, ink, accent } = THEMES[theme] ?? THEMES[0];
  const textWidth = CARD_WIDTH - 2 * MARGIN;
  const write = (lines: string[], top: number, size: number, leading: number, attributes: string) =>
    lines
      .map(
        (line, i) =>
          `<text x="${MARGIN}" y="${top + size + i * leading}" font-size="${size}" ${attributes}>${escapeMarkup(line)}</text>`,
      )
      .join('');

  const titleTop = COVER_HEIGHT + 36;
  const titleLines = wrapText(title, textWidth / 42, 4);
  const textTop = titleTop + titleLines.length * 60 + 38;
  const textLines = wrapText(text, textWidth / 29, Math.floor((MAX_TEXT_BOTTOM - textTop) / 48));
  const footerTop = textTop + textLines.length * 48 + 44;
  const height = footerTop + FOOTER_HEIGHT;
  return svg(
    CARD_WIDTH,
    height,
    `<rect width="${CARD_WIDTH}" height="${height}" fill="${paper}"/>` +
      `<svg width="${CARD_WIDTH}" height="${COVER_HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}">${drawCover(seed)}</svg>` +
      `<g fill="${ink}" ${FONT}>` +
      write(titleLines, titleTop, 42, 60, 'font-weight="700"') +
      `<rect x="${MARGIN}" y="${textTop - 22}" width="56" height="6" rx="3" fill="${accent}"/>` +
      write(textLines, textTop + 8, 29, 48, 'opacity="0.82"') +
      `<rect x="${MARGIN}" y="${footerTop}" width="${textWidth}" height="1" opacity="0.2"/>` +
      write(['潮芯'], footerTop + 44, 36, 0, 'font-weight="700"') +
      write(['扫码阅读全文与 AI 要点'], footerTop + 98, 25, 0, 'opacity="0.7"') +
      `</g>${drawQrCode(address, CARD_WIDTH - MARGIN - CODE_SIZE, footerTop + 32)}`,
  );
}
