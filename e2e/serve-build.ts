import { existsSync } from 'node:fs';

import { createAdaptorServer } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';

/** Serves a browser build; any address that is no file opens the app there. */
export async function serveBuild(folder: string): Promise<{ url: string; close: () => void }> {
  if (!existsSync(`${folder}/index.html`)) {
    throw new Error(`There is no build in ${folder}; \`npm test\` makes it.`);
  }
  const app = new Hono();
  app.use(serveStatic({ root: folder }));
  app.use(serveStatic({ root: folder, path: 'index.html' }));
  const server = createAdaptorServer(app);
  await new Promise<void>((resolve) => server.listen(0, 'localhost', resolve));
  const address = server.address();
  if (!address || typeof address === 'string') throw new Error('The server has no port.');
  return { url: `http://localhost:${address.port}`, close: () => server.close() };
}
