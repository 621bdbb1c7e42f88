import { createAdaptorServer } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { existsSync } from 'node:fs';
import type { AddressInfo } from 'node:net';

/** Serves a browser build like a web host: a URL without a file opens the app. */
export async function serveApp(folder: string) {
  if (!existsSync(`${folder}/index.html`)) {
    throw new Error(`There is no build in ${folder}; \`npm test\` makes it.`);
  }
  const app = new Hono();
  app.use(serveStatic({ root: folder }));
  app.use(serveStatic({ root: folder, path: 'index.html' }));
  const server = createAdaptorServer(app);
  await new Promise<void>((resolve) => server.listen(0, 'localhost', resolve));
  const { port } = server.address() as AddressInfo;
  return { url: `http://localhost:${port}`, close: () => server.close() };
}
