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
  const command = (path: string, act: (order: Fields) => void) =>
    routes.post(path, async (c) => {
      const text = await c.req.text();
      act(new Fields(text ? JSON.parse(text) : {}));
      return c.json({ done: true });
    });
  const times = (order: Fields) => order.number('times', Infinity);

  command('/delay', (order) =>
    control.delay(order.id('path'), order.number('milliseconds', 1000), times(order)),
  );
  command('/fail', (order) => {
    const failure = order.has('status')
      ? { status: order.number('status') }
      : { code: order.number('code', 100500), msg: order.text('msg', '服务繁忙，请稍后再试') };
    control.fail(order.id('path'), failure, times(order));
  });
  /** For example {"path":"/api/tidewick/v1/model/*","kind":"break","after":20}. */
  command('/trouble', (order) => {
    const kind = (['break', 'stall', 'tear'] as const).find((one) => one === order.text('kind'));
    if (!kind) throw badField('kind');
    control.disturbStream(order.id('path'), kind, order.number('after'), order.number('times', 1));
  });
  command('/pace', (order) => control.setModelPace(order.number('pace', 1)));
  command('/expire-tokens', () => control.expireAccessTokens());
  command('/refuse-refresh', (order) => control.refuseRefresh(times(order)));
  command('/end-logins', () => control.endLogins());
  command('/reset', () => control.reset());
  routes.get('/requests', (c) =>
    c.json(control.received(c.req.query('path') ?? '*').slice(-Number(c.req.query('last') ?? 50))),
  );
  return routes;
}
