import { type Context, Hono } from 'hono';

import { addBridge } from '@/platform/web-pages/web-page-bridge';

import { withOrigin } from '../api';
import { briefingAudio } from '../audio';
import { drawEmptyChannel, drawEmptyList } from '../pictures/draw';
import { sendPlayingIcon } from '../pictures/playing';
import { chaptersOf } from '../world/article-text';
import type { World } from '../world/world';

import { articlePage } from './article';
import { HARD_PAGES, hardPage } from './hard-pages';
import { isVariantName, type PageVariant, PAGE_VARIANTS, variantOfSource } from './page-variants';
import { createPdf } from './pdf';
import { privacyPage } from './privacy';
import { servicePage } from './service';
import { widgetGuidePage } from './widget-guide';

/**
 * In a browser, the app shows pages in an iframe, where it can only run scripts through this
 * bridge.
 */
const withBridge = (c: Context, html: string) =>
  c.req.header('Sec-Fetch-Dest') === 'iframe' ? addBridge(html, {}) : html;

export function pageRoutes(world: World) {
  const routes = new Hono();
  routes.get('/service', (c) => c.html(servicePage()));
  routes.get('/privacy', (c) => c.html(privacyPage()));
  routes.get('/widget-guide/', (c) => c.html(widgetGuidePage(c.req.query('theme') ?? 'light')));
  routes.get('/articles/:id', (c) => {
    const article = world.findEntry(c.req.param('id'));
    if (!article) return c.notFound();
    const others = world.articles.filter(
      (other) => other !== article && other.source === article.source,
    );
    const requested = c.req.query('variant') ?? '';
    const name = isVariantName(requested)
      ? requested
      : variantOfSource(article.source?.info_source_id ?? '');
    const variant: PageVariant = PAGE_VARIANTS[name];
    const html = articlePage(article, others.slice(0, 4), variant);
    return c.html(withOrigin(withBridge(c, html), c), 200, variant.headers);
  });
  routes.get('/papers/:file', (c) => {
    const article = world.findEntry(c.req.param('file').replace(/\.pdf$/, ''));
    if (!article) return c.notFound();
    return c.body(createPdf(article.title, chaptersOf(article)), 200, {
      'Content-Type': 'application/pdf',
    });
  });
  routes.get('/hard-pages/:name', (c) => {
    const page = HARD_PAGES[c.req.param('name')];
    return page ? c.html(withBridge(c, hardPage(page))) : c.notFound();
  });
  routes.get('/audio/:file', (c) =>
    briefingAudio(world, c, c.req.param('file').replace(/\.mp3$/, '')),
  );
  routes.get('/uploads/:name', (c) => {
    const upload = world.uploads.get(c.req.param('name'));
    return upload ? c.body(upload.bytes, 200, { 'Content-Type': upload.type }) : c.notFound();
  });
  routes.get('/images/default-avatar.png', (c) => c.redirect('/pictures/person/default.jpg'));
  const avatar = (text: string) => `/pictures/avatar/0.jpg?text=${encodeURIComponent(text)}`;
  routes.get('/images/default-channel.png', (c) => c.redirect(avatar('频')));
  routes.get('/images/card-creator.png', (c) => c.redirect(avatar('潮')));
  routes.get('/images/playing.gif', sendPlayingIcon);
  routes.get('/images/empty-channel.svg', (c) =>
    c.body(drawEmptyChannel(), 200, { 'Content-Type': 'image/svg+xml' }),
  );
  for (const scheme of ['light', 'dark']) {
    routes.get(`/images/empty-${scheme}.svg`, (c) =>
      c.body(drawEmptyList(scheme === 'dark'), 200, { 'Content-Type': 'image/svg+xml' }),
    );
  }
  routes.get('/public-ip', (c) => c.text('203.0.113.7'));
  routes.get('/public-ip.json', (c) => c.json({ ip: '203.0.113.7' }));
  return routes;
}
