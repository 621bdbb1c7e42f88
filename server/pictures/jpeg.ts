import type { Context } from 'hono';

const KEPT = 600;
const files = new Map<string, Promise<Uint8Array<ArrayBuffer>>>();

/** The size that an address asks for in the way of the object storage. */
const wantedSide = (query: string, side: 'w' | 'h') =>
  Number(new RegExp(`resize[^/]*,${side}_(\\d{1,4})`).exec(query)?.[1]) || undefined;

async function convert(drawing: string, width?: number, height?: number) {
  // Loaded with the first picture, so that the server starts without it.
  const { default: sharp } = await import('sharp');
  const picture = sharp(Buffer.from(drawing)).resize({ width, height, withoutEnlargement: true });
  return new Uint8Array(await picture.jpeg({ quality: 82 }).toBuffer());
}

/** Answers with a drawing as a JPEG, which every album and every messenger takes. */
export async function jpeg(c: Context, draw: () => string) {
  const query = c.req.query('x-oss-process') ?? '';
  const key = c.req.url;
  const file = files.get(key) ?? convert(draw(), wantedSide(query, 'w'), wantedSide(query, 'h'));
  files.delete(key);
  files.set(key, file);
  const [oldest] = files.keys();
  if (files.size > KEPT && oldest) files.delete(oldest);
  return c.body(await file, 200, {
    'Content-Type': 'image/jpeg',
    'Cache-Control': 'public, max-age=86400, immutable',
  });
}
