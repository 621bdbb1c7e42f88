import type { Context } from 'hono';

const FRAMES = 16;
const SIZE = 72;
const BARS = 4;

let cachedFile: Promise<Uint8Array<ArrayBuffer>> | undefined;

/** One frame of an animation of bars, which rise and fall at two different speeds. */
function drawFrame(step: number): string {
  const bars = Array.from({ length: BARS }, (_, bar) => {
    const swing = Math.sin((2 * Math.PI * step * (1 + (bar % 2))) / FRAMES + bar * 1.9);
    const height = 30 + 22 * swing;
    return `<rect x="${9 + bar * 15}" y="${(SIZE - height) / 2}" width="9" height="${height}" rx="4.5"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}" fill="white">${bars.join('')}</svg>`;
}

async function draw() {
  const { default: sharp } = await import('sharp');
  const frames = Array.from({ length: FRAMES }, (_, step) => Buffer.from(drawFrame(step)));
  const picture = sharp(frames, { join: { animated: true } });
  const delay = Array.from({ length: FRAMES }, () => 80);
  return new Uint8Array(await picture.gif({ delay, loop: 0 }).toBuffer());
}

/** The animated icon of a playing article. */
export async function sendPlayingIcon(c: Context) {
  return c.body(await (cachedFile ??= draw()), 200, { 'Content-Type': 'image/gif' });
}
