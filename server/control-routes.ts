import { Hono } from 'hono';

import type { Control } from './control';
import { badField } from './errors';
import { Fields } from './fields';

/**
 * Controls the server from a terminal, for example:
 * curl -d '{"path":"/api/tidewick/v1/search","code":500001,"times":2}' localhost:8790/_control/fail
 */
export function controlRoutes(control: Control) {
  const routes = new Hono();
  const command = (path: string, run: (params: Fields) => void) =>
    routes.post(path, async (c) => {
      const text = await c.req.text();
      run(new Fields(text ? JSON.parse(text) : {}));
      return c.json({ done: true });
    });
  const timesOf = (params: Fields) => params.number('times', Infinity);

  command('/delay', (params) =>
    control.delay(
      params.requiredText('path'),
      params.number('milliseconds', 1000),
      timesOf(params),
    ),
  );
  command('/fail', (params) => {
    const failure = params.has('status')
      ? { status: params.number('status') }
      : { code: params.number('code', 100500), msg: params.text('msg', '服务繁忙，请稍后再试') };
    control.fail(params.requiredText('path'), failure, timesOf(params));
  });
  /**
   * Disturbs a streamed response. Example of a request body, for a fault after 20 chunks:
   * {"path":"/api/tidewick/v1/model/*","kind":"break","after":20}
   */
  command('/trouble', (params) => {
    const kind = (['break', 'stall', 'tear'] as const).find(
      (fault) => fault === params.text('kind'),
    );
    if (!kind) throw badField('kind');
    control.disturbStream(
      params.requiredText('path'),
      kind,
      params.number('after'),
      params.number('times', 1),
    );
  });
  command('/pace', (params) => control.setModelPace(params.number('pace', 1)));
  command('/expire-tokens', () => control.expireAccessTokens());
  command('/refuse-refresh', (params) => control.refuseRefresh(timesOf(params)));
  command('/end-logins', () => control.endLogins());
  command('/reset', () => control.reset());
  routes.get('/requests', (c) =>
    c.json(control.received(c.req.query('path') ?? '*').slice(-Number(c.req.query('last') ?? 50))),
  );
  return routes;
}
