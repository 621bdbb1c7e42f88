import { escapeMarkup } from '../escape';
import { Random } from '../random';

import { hsl, hueOf } from './color';
import { HEIGHT, sceneFor, WIDTH } from './scenes';

export const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`;

const gradient = (from: string, to: string) =>
  `<defs><linearGradient id="g" x1="0" y1="0" x2="0.4" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>`;

/** The hue and the scene of the cover for a seed. Covers that share one of them look alike. */
export const coverStyleOf = (seed: string) => ({
  hue: hueOf(seed),
  scene: sceneFor(seed.split('-')[0] ?? '', new Random(seed)),
});

/**
 * A cover image. If the part of the seed before the first "-" is the id of a subject, the image
 * shows a scene that fits this subject.
 */
export function drawCover(seed: string): string {
  const random = new Random(seed);
  const hue = hueOf(seed);
  const scene = sceneFor(seed.split('-')[0] ?? '', random);
  return svg(
    WIDTH,
    HEIGHT,
    `${gradient(hsl(hue, 42, 52), hsl(hue + 24, 54, 78))}<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#g)"/>${scene(random, hue)}`,
  );
}

/** A square avatar with the first two characters of the text. */
export function drawAvatar(seed: string, text: string): string {
  const hue = hueOf(seed);
  const random = new Random(seed);
  const letters = escapeMarkup([...text].slice(0, 2).join(''));
  const size = letters.length > 1 ? 84 : 112;
  return svg(
    200,
    200,
    `${gradient(hsl(hue, 52, 56), hsl(hue + random.int(10, 34), 56, 38))}<rect width="200" height="200" fill="url(#g)"/>` +
      `<circle cx="${random.int(20, 180)}" cy="${random.int(150, 200)}" r="${random.int(60, 100)}" fill="#fff" opacity="0.12"/>` +
      `<text x="100" y="104" dominant-baseline="central" text-anchor="middle" fill="#fff" font-family="'Noto Sans CJK SC','PingFang SC',sans-serif" font-weight="600" font-size="${size}">${letters}</text>`,
  );
}

/** A simple portrait: head, shoulders and hair in calm colours. */
export function drawPerson(seed: string): string {
  const random = new Random(seed);
  const hue = hueOf(seed);
  const skin = random.pick(['#f3d3bd', '#e9bd9c', '#d9a27c', '#f6dccb']);
  const hair = random.pick(['#2b2523', '#4a342a', '#1f2430', '#6b4a35']);
  const long = random.chance(0.5)
    ? `<path d="M52 96a48 48 0 0 1 96 0v58H52Z" fill="${hair}"/>`
    : '';
  return svg(
    200,
    200,
    `${gradient(hsl(hue, 58, 82), hsl(hue, 50, 68))}<rect width="200" height="200" fill="url(#g)"/>${long}` +
      `<path d="M30 210c0-46 32-66 70-66s70 20 70 66Z" fill="${hsl(hue + 150, 34, 46)}"/>` +
      `<rect x="84" y="118" width="32" height="40" rx="16" fill="${skin}"/><circle cx="100" cy="94" r="38" fill="${skin}"/>` +
      `<path d="M60 92c0-34 18-46 42-46 26 0 40 16 38 46-14-4-24-12-30-24-10 14-28 22-50 24Z" fill="${hair}"/>`,
  );
}

/** An image that looks like a QR code but can't be scanned. */
export function drawCode(seed: string): string {
  const random = new Random(seed);
  const size = 29;
  const corner = (x: number, y: number) =>
    `<path d="M${x} ${y}h7v7h-7zM${x + 1} ${y + 1}v5h5v-5zM${x + 2} ${y + 2}h3v3h-3z" fill-rule="evenodd"/>`;
  const inCorner = (x: number, y: number) =>
    y < 8 ? x < 8 || x > size - 9 : x < 8 && y > size - 9;
  let dots = '';
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      if (!inCorner(x, y) && random.chance(0.48)) dots += `M${x} ${y}h1v1h-1z`;
    }
  }
  return svg(
    400,
    400,
    `<rect width="400" height="400" fill="#fff"/><g transform="translate(26 26) scale(12)" shape-rendering="crispEdges">` +
      `<path d="${dots}"/>${corner(0, 0)}${corner(size - 7, 0)}${corner(0, size - 7)}</g>`,
  );
}

/** Placeholder for an empty channel: a satellite dish, in greys for both colour schemes. */
export function drawEmptyChannel(): string {
  const wave = (r: number, opacity: number) =>
    `<path d="M${142 - r} 74a${r} ${r} 0 0 1 ${r}-${r}" transform="translate(${r} 0)" opacity="${opacity}"/>`;
  return svg(
    234,
    230,
    `<g fill="none" stroke="#9aa0a8" stroke-width="7" stroke-linecap="round">` +
      `<path d="M52 76a74 74 0 0 0 106 100Z" fill="#9aa0a8" fill-opacity="0.22" stroke-linejoin="round"/>` +
      `<path d="m106 126 40-42M92 174l-14 34h62l-16-28"/>${wave(26, 0.9)}${wave(50, 0.5)}</g>` +
      `<circle cx="150" cy="80" r="10" fill="#9aa0a8"/>`,
  );
}

/** Placeholder for an empty list: an open book without text, under a moon. */
export function drawEmptyList(isDark: boolean): string {
  const [page, line, moon] = isDark
    ? ['#3a3d44', '#8b919c', '#6f7cf5']
    : ['#eef1f6', '#a9b0bd', '#8fa2ff'];
  return svg(
    280,
    240,
    `<ellipse cx="140" cy="206" rx="96" ry="10" fill="${line}" opacity="0.25"/>` +
      `<g fill="${page}" stroke="${line}" stroke-width="5" stroke-linejoin="round">` +
      `<path d="M140 112c-22-16-52-20-84-16v88c32-4 62 0 84 16Z"/>` +
      `<path d="M140 112c22-16 52-20 84-16v88c-32-4-62 0-84 16Z"/></g>` +
      `<path d="M160 34a26 26 0 1 0 22 40 30 30 0 0 1-22-40Z" fill="${moon}" opacity="0.8"/>`,
  );
}
