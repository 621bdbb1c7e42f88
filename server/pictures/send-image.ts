import type { Context } from 'hono';

const MAX_CACHED_FILES = 600;
const files = new Map<string, Promise<Uint8Array<ArrayBuffer>>>();

/**
 * Reads the width or height from a query for the object storage, such as
 * `image/resize,w_200,h_100`.
 */
const wantedSide = (query: string, side: 'w' | 'h') =>
  Number(new RegExp(`resize[^/]*,${side}_(\\d{1,4})`).exec(query)?.[1]) || undefined;

async function convert(drawing: string, isPng: boolean, width?: number, height?: number) {
  // `sharp` is imported when the first image is requested, so that the server starts faster.
  const { default: sharp } = await import('sharp');
  const picture = sharp(Buffer.from(drawing)).resize({ width, height, withoutEnlargement: true });
  const file = isPng ? picture.png() : picture.jpeg({ quality: 82 });
  return new Uint8Array(await file.toBuffer());
}

/** Sends a PNG if the path ends with ".png", else a JPEG. Photo albums don't accept SVG. */
export async function sendImage(c: Context, draw: () => string) {
  const query = c.req.query('x-oss-process') ?? '';
  const key = c.req.url;
  const isPng = c.req.path.endsWith('.png');
  const file =
    files.get(key) ?? convert(draw(), isPng, wantedSide(query, 'w'), wantedSide(query, 'h'));
  // Moves the file to the end of the map, so that the first one is the least recently used.
  files.delete(key);
  files.set(key, file);
  const [oldest] = files.keys();
  if (files.size > MAX_CACHED_FILES && oldest) files.delete(oldest);
  return c.body(await file, 200, {
    'Content-Type': isPng ? 'image/png' : 'image/jpeg',
    'Cache-Control': 'public, max-age=86400, immutable',
  });
}
