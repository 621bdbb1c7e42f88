import { Hono } from 'hono';

import { drawAssistantGuide, drawLockedCode } from './assistant';
import { drawAvatar, drawCode, drawCover, drawPerson } from './draw';
import { sendImage } from './send-image';

const KINDS: Record<string, (seed: string, text: string) => string> = {
  cover: drawCover,
  avatar: drawAvatar,
  person: drawPerson,
  code: (seed) => (seed === 'locked' ? drawLockedCode() : drawCode(seed)),
  guide: drawAssistantGuide,
};

/**
 * Images are drawn from their URL: "/pictures/cover/ai-12.jpg", "/pictures/avatar/c3.jpg?text=知".
 */
export function pictureRoutes() {
  const routes = new Hono();
  routes.get('/:kind/:file', (c) => {
    const draw = KINDS[c.req.param('kind')];
    if (!draw) return c.notFound();
    const seed = c.req.param('file').replace(/\.(jpg|png)$/, '');
    return sendImage(c, () => draw(seed, c.req.query('text') ?? ''));
  });
  return routes;
}
