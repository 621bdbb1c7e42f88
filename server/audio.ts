import type { Context } from 'hono';

import { briefingFile } from './speech/briefing-speech';
import { findDaily } from './world/dailies';
import type { World } from './world/world';

/** Supports byte ranges, which players request when they seek. */
export async function briefingAudio(world: World, c: Context, id: string) {
  const daily = findDaily(world, id)?.record;
  if (!daily) return c.notFound();
  const bytes = await briefingFile(daily);
  const headers = { 'Content-Type': 'audio/mpeg', 'Accept-Ranges': 'bytes' };
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? [];
  if (!from) return c.body(bytes, 200, headers);
  const size = bytes.length;
  if (Number(from) >= size) return c.body(null, 416, { 'Content-Range': `bytes */${size}` });
  const last = Math.min(to ? Number(to) : Infinity, size - 1);
  const range = `bytes ${from}-${last}/${size}`;
  return c.body(bytes.slice(Number(from), last + 1), 206, { ...headers, 'Content-Range': range });
}
