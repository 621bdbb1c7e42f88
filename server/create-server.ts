import { type ServerType, serve } from '@hono/node-server';
import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';

import { sendEnvelope, createApi } from './api';
import { Control, type Failure } from './control';
import { controlRoutes } from './control-routes';
import { withStreamFault } from './event-stream';
import { pageRoutes } from './pages/routes';
import { pictureRoutes } from './pictures/routes';
import { accountRoutes } from './routes/account';
import { articleRoutes } from './routes/articles';
import { channelRoutes } from './routes/channels';
import { collectionRoutes } from './routes/collections';
import { customBriefRoutes } from './routes/custom-briefs';
import { dailyRoutes } from './routes/dailies';
import { fileRoutes } from './routes/files';
import { historyRoutes } from './routes/history';
import { recommendRoutes } from './routes/recommend';
import { searchRoutes } from './routes/search';
import { sharePages, shareRoutes } from './routes/share';
import { streamRoutes } from './routes/streams';
import { subscriptionRoutes } from './routes/subscriptions';
import { topicRoutes } from './routes/topics';
import { userRoutes } from './routes/user';
import { voiceRoutes } from './routes/voice';
import { createWorld } from './world/world';

const DOMAINS = [
  accountRoutes,
  articleRoutes,
  channelRoutes,
  collectionRoutes,
  customBriefRoutes,
  dailyRoutes,
  fileRoutes,
  historyRoutes,
  recommendRoutes,
  searchRoutes,
  shareRoutes,
  streamRoutes,
  subscriptionRoutes,
  topicRoutes,
  userRoutes,
  voiceRoutes,
];

export interface ServerOptions {
  /** The same seed and start time always create the same content. */
  seed?: string;
  /** The server's clock, in milliseconds. */
  now?: () => number;
  /** Default: 0, which takes any free port. */
  port?: number;
  /** How many times each article is used. Default: 1. A higher number makes the feed longer. */
  repeats?: number;
}

function failureResponse(c: Context, failure: Failure) {
  if ('code' in failure)
    return sendEnvelope(c, failure.code, failure.msg ?? '服务繁忙，请稍后再试');
  const type = failure.contentType ?? 'text/plain; charset=utf-8';
  return new Response(failure.body ?? '', {
    status: failure.status,
    headers: { 'Content-Type': type, 'Access-Control-Allow-Origin': '*' },
  });
}

async function readRequest(c: Context) {
  const { method, path } = c.req;
  const multipart = c.req.header('Content-Type')?.startsWith('multipart/');
  const text = multipart || method === 'GET' ? '' : await c.req.text();
  let body: unknown = text;
  try {
    body = JSON.parse(text);
  } catch {
    // Not JSON: keep the text.
  }
  return { method, path, query: new URL(c.req.url).search, headers: c.req.header(), body };
}

/** Each call creates a server with its own data, independent of other servers. */
export function createServer(options: ServerOptions = {}) {
  const world = createWorld(options.seed ?? 'tidewick', options.now ?? Date.now, options.repeats);
  const control = new Control(world);
  control.reset();
  const app = new Hono();
  let httpServer: ServerType | undefined;
  let url = '';

  app.use(cors({ origin: '*', maxAge: 600, exposeHeaders: ['*'] }));
  app.use((_, next) => {
    world.renewPublishingTimes();
    return next();
  });
  app.route('/_control', controlRoutes(control));
  app.route('/pictures', pictureRoutes());
  app.route('/s', sharePages(world));
  app.use('/:kind{api|audio}/*', async (c, next) => {
    const { failure, trouble, spoil } = await control.receive(await readRequest(c));
    if (failure) return failureResponse(c, failure);
    await next();
    await control.waitToRespond(c.req.method, c.req.path);
    if (spoil) {
      const envelope = (await c.res.json()) as { data: unknown };
      c.res = c.json({ ...envelope, data: spoil(envelope.data) });
    }
    if (trouble) c.res = withStreamFault(c.res, trouble.kind, trouble.after, trouble.released);
  });
  app.route('/', pageRoutes(world));
  const api = createApi(app, world);
  DOMAINS.forEach((register) => register(api));
  app.notFound((c) => c.json({ message: `没有这个地址：${c.req.method} ${c.req.path}` }, 404));
  app.onError((error, c) => {
    console.error(`[server] ${c.req.method} ${c.req.path}`, error);
    return c.json({ message: '服务器内部错误' }, 500);
  });

  return {
    app,
    world,
    control,
    /** Empty until the server listens. */
    get url() {
      return url;
    },
    /** Starts listening and returns the server's URL. */
    listen(): Promise<string> {
      return new Promise((resolve, reject) => {
        httpServer = serve({ fetch: app.fetch, port: options.port ?? 0 }, ({ port }) => {
          url = `http://localhost:${port}`;
          resolve(url);
        });
        httpServer.on('error', reject);
      });
    },
    close(): Promise<void> {
      control.releaseHeld();
      return new Promise((resolve) => {
        if (!httpServer) return resolve();
        httpServer.close(() => resolve());
        if ('closeAllConnections' in httpServer) httpServer.closeAllConnections();
      });
    },
  };
}

export type StandInServer = ReturnType<typeof createServer>;
