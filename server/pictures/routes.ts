import { Hono } from 'hono';

import { drawAvatar, drawCode, drawCover, drawPerson } from './draw';

const KINDS: Record<string, (seed: string, text: string) => string> = {
  cover: drawCover,
  avatar: drawAvatar,
  person: drawPerson,
  code: drawCode,
};

/** Pictures drawn from their address: "/pictures/cover/ai-12.svg", "/pictures/avatar/c3.svg?text=知". */
export function pictureRoutes() {
  const routes = new Hono();
  routes.get('/:kind/:file', (c) => {
    const draw = KINDS[c.req.param('kind')];
    if (!draw) return c.notFound();
    const seed = c.req.param('file').replace(/\.svg$/, '');
    return c.body(draw(seed, c.req.query('text') ?? ''), 200, {
      'Content-Type': 'image/svg+xml; charset=utf-8',
      'Cache-Control': 'public, max-age=86400, immutable',
    });
  });
  return routes;
}
