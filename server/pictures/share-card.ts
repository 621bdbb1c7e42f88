import { escapeMarkup } from '../escape';
import { drawCover, svg } from './draw';
import { WIDTH } from './scenes';

const THEMES = [
  ['#e8f5e9', '#1c2b1e'],
  ['#e3f2fd', '#17263a'],
  ['#5c6bc0', '#ffffff'],
  ['#1a237e', '#ffffff'],
] as const;
const LINE = 15;

const lines = (text: string, length: number, most: number) =>
  Array.from({ length: most }, (_, i) => text.slice(i * length, (i + 1) * length)).filter(Boolean);

/** The picture of a shared entry, in one of four colour themes. */
export function drawShareCard(seed: string, theme: number, title: string, text: string): string {
  const [paper, ink] = THEMES[theme] ?? THEMES[0];
  const texts = (list: string[], y: number, size: number, weight: number, opacity = 1) =>
    list
      .map(
        (line, i) =>
          `<text x="48" y="${y + i * size * 1.55}" font-size="${size}" font-weight="${weight}" opacity="${opacity}">${escapeMarkup(line)}</text>`,
      )
      .join('');
  const titleLines = lines(title, LINE, 3);
  const below = 560 + titleLines.length * 66;
  return svg(
    750,
    1334,
    `<rect width="750" height="1334" fill="${paper}"/>` +
      `<g transform="scale(${750 / WIDTH})">${drawCover(seed)}</g>` +
      `<g fill="${ink}" font-family="'Noto Sans CJK SC','PingFang SC',sans-serif">` +
      texts(titleLines, 520, 42, 700) +
      texts(lines(text, 22, 11), below, 29, 400, 0.8) +
      `<text x="48" y="1250" font-size="32" font-weight="700">潮芯</text>` +
      `<text x="48" y="1290" font-size="22" opacity="0.6">读懂每一篇值得读的文章</text></g>`,
  );
}
