import type { Context, Hono } from 'hono';

import { loginRequired, ServerError } from './errors';
import { Fields } from './fields';
import { ORIGIN } from './origin';
import { toJson } from './to-json';
import type { Account } from './world/accounts';
import type { Reader } from './world/reader';
import type { World } from './world/world';

export class Call {
  constructor(
    readonly body: Fields,
    readonly query: Fields,
    readonly header: (name: string) => string,
    private readonly world: World,
  ) {}

  /**
   * The data of the account, or of the device while nobody is logged in. Throws if the access token
   * isn't valid.
   */
  get reader(): Reader {
    const token = this.header('Access-Token');
    if (token) return this.world.reader(this.account.uid);
    return this.world.reader(this.header('Anonymous-Id') || 'unknown device');
  }

  /** Throws if the request has no valid login, so a handler that reads this requires one. */
  get account(): Account {
    const account = this.world.accounts.get(this.world.logins.check(this.header('Access-Token')));
    if (!account) throw loginRequired();
    return account;
  }
}

/** Returns the `data` of the response envelope, or throws a `ServerError`. */
type Handler = (call: Call) => unknown;

export interface Api {
  world: World;
  get: (path: string, handler: Handler) => void;
  post: (path: string, handler: Handler) => void;
  /** Doesn't check the access token before the handler runs. */
  postPublic: (path: string, handler: Handler) => void;
  /** Like `postPublic`, but the handler creates the whole response. For files and streams. */
  file: (path: string, handler: (call: Call, c: Context) => Promise<Response>) => void;
}

/** Replaces the placeholder `ORIGIN` with the origin that the request was sent to. */
export const withOrigin = (text: string, c: Context) =>
  text.replaceAll(ORIGIN, new URL(c.req.url).origin);

export function sendEnvelope(c: Context, code: number, msg: string, data: unknown = null) {
  return c.body(withOrigin(toJson({ code, msg, data }), c), 200, {
    'Content-Type': 'application/json; charset=utf-8',
  });
}

async function readBody(c: Context): Promise<Fields> {
  const text = await c.req.text();
  try {
    return new Fields(text ? JSON.parse(text) : {});
  } catch {
    throw new ServerError(100001, '请求内容不是有效的 JSON 对象');
  }
}

async function readCall(c: Context, world: World): Promise<Call> {
  const isForm = c.req.header('Content-Type')?.startsWith('multipart/');
  const body = c.req.method === 'POST' && !isForm ? await readBody(c) : new Fields({});
  return new Call(body, new Fields(c.req.query()), (name) => c.req.header(name) ?? '', world);
}

export function createApi(app: Hono, world: World): Api {
  const withErrorEnvelope =
    (respond: (call: Call, c: Context) => Promise<Response>) => async (c: Context) => {
      try {
        return await respond(await readCall(c, world), c);
      } catch (error) {
        if (error instanceof ServerError) return sendEnvelope(c, error.code, error.message);
        throw error;
      }
    };
  const enveloped = (handler: Handler, isPublic = false) =>
    withErrorEnvelope(async (call, c) => {
      // This getter checks the access token.
      if (!isPublic) void call.reader;
      return sendEnvelope(c, 0, 'ok', (await handler(call)) ?? null);
    });
  return {
    world,
    get: (path, handler) => app.get(path, enveloped(handler)),
    post: (path, handler) => app.post(path, enveloped(handler)),
    postPublic: (path, handler) => app.post(path, enveloped(handler, true)),
    file: (path, handler) => app.post(path, withErrorEnvelope(handler)),
  };
}
