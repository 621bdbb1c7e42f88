import type { Context } from 'hono';

const KEPT = 600;
const files = new Map<string, Promise<Uint8Array<ArrayBuffer>>>();

/** The size that an address asks for in the way of the object storage. */
const wantedSide = (query: string, side: 'w' | 'h') =>
  Number(new RegExp(`resize[^/]*,${side}_(\\d{1,4})`).exec(query)?.[1]) || undefined;

async function convert(drawing: string, isPng: boolean, width?: number, height?: number) {
  // Loaded with the first picture, so that the server starts without it.
  const { default: sharp } = await import('sharp');
  const picture = sharp(Buffer.from(drawing)).resize({ width, height, withoutEnlargement: true });
  const file = isPng ? picture.png() : picture.jpeg({ quality: 82 });
  return new Uint8Array(await file.toBuffer());
}

/** Answers with a drawing as a PNG where its address says so, else as a JPEG: albums take no SVG. */
export async function raster(c: Context, draw: () => string) {
  const query = c.req.query('x-oss-process') ?? '';
  const key = c.req.url;
  const isPng = c.req.path.endsWith('.png');
  const file =
    files.get(key) ?? convert(draw(), isPng, wantedSide(query, 'w'), wantedSide(query, 'h'));
  files.delete(key);
  files.set(key, file);
  const [oldest] = files.keys();
  if (files.size > KEPT && oldest) files.delete(oldest);
  return c.body(await file, 200, {
    'Content-Type': isPng ? 'image/png' : 'image/jpeg',
    'Cache-Control': 'public, max-age=86400, immutable',
  });
}
