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
  const told = (path: string, act: (order: Fields) => void) =>
    routes.post(path, async (c) => {
      const text = await c.req.text();
      act(new Fields(text ? JSON.parse(text) : {}));
      return c.json({ done: true });
    });
  const times = (order: Fields) => order.number('times', Infinity);

  told('/delay', (order) =>
    control.delay(order.id('path'), order.number('milliseconds', 1000), times(order)),
  );
  told('/fail', (order) => {
    const failure = order.has('status')
      ? { status: order.number('status') }
      : { code: order.number('code', 100500), msg: order.text('msg', '服务繁忙，请稍后再试') };
    control.fail(order.id('path'), failure, times(order));
  });
  /** For example {"path":"/api/tidewick/v1/model/*","kind":"break","after":20}. */
  told('/trouble', (order) => {
    const kind = (['break', 'stall', 'tear'] as const).find((one) => one === order.text('kind'));
    if (!kind) throw badField('kind');
    control.trouble(order.id('path'), kind, order.number('after'), order.number('times', 1));
  });
  told('/pace', (order) => control.setModelPace(order.number('pace', 1)));
  told('/expire-tokens', () => control.expireAccessTokens());
  told('/refuse-refresh', (order) => control.refuseRefresh(times(order)));
  told('/end-logins', () => control.endLogins());
  told('/reset', () => control.reset());
  routes.get('/requests', (c) =>
    c.json(control.received(c.req.query('path') ?? '*').slice(-Number(c.req.query('last') ?? 50))),
  );
  return routes;
}
