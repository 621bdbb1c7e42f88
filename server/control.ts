import type { StreamFault } from './event-stream';
import { fillReadyAccount } from './world/ready-account';
import type { World } from './world/world';

export interface ReceivedRequest {
  method: string;
  path: string;
  query: string;
  headers: Record<string, string>;
  /** Parsed if it is JSON, else the text. */
  body: unknown;
}

/** The response that replaces the real one: an envelope code, or a plain HTTP response. */
export type Failure =
  { code: number; msg?: string } | { status: number; body?: string; contentType?: string };

/** For example "/api/user/logout" or "POST /api/user/logout". "*" matches any text. */
export type Pattern = string | RegExp;

interface Rule {
  pattern: Pattern;
  left: number;
  wait?: () => Promise<unknown>;
  /** Like `wait`, but after the request has been handled: only the response is delayed. */
  beforeResponse?: () => Promise<unknown>;
  failure?: Failure;
  spoil?: (data: unknown) => unknown;
  trouble?: { kind: StreamFault; after: number; released: Promise<unknown> };
}

function matches(pattern: Pattern, method: string, path: string): boolean {
  if (pattern instanceof RegExp) return pattern.test(`${method} ${path}`);
  const text = pattern.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*');
  return new RegExp(`^${text}$`).test(pattern.startsWith('/') ? path : `${method} ${path}`);
}

/** Makes the server fail, wait or send broken data, and records the requests that it receives. */
export class Control {
  requests: ReceivedRequest[] = [];
  private rules: Rule[] = [];
  private releases = new Set<() => void>();
  private watchers = new Set<() => void>();

  constructor(private readonly world: World) {}

  /**
   * Restores the initial data, removes all rules and recorded requests, and releases held calls.
   */
  reset() {
    this.rules = [];
    this.requests = [];
    this.releaseHeld();
    this.world.reset();
    fillReadyAccount(this.world);
  }

  releaseHeld() {
    this.releases.forEach((release) => release());
  }

  delay(pattern: Pattern, milliseconds: number, times = Infinity) {
    const wait = () => new Promise((resolve) => setTimeout(resolve, milliseconds));
    this.rules.push({ pattern, left: times, wait });
  }

  fail(pattern: Pattern, failure: Failure, times = 1) {
    this.rules.push({ pattern, left: times, failure });
  }

  /** Changes the `data` of the response, to simulate a faulty server. */
  spoil<Data>(pattern: Pattern, change: (data: Data) => unknown, times = 1) {
    this.rules.push({ pattern, left: times, spoil: (data) => change(data as Data) });
  }

  /** Matching requests wait until the returned function is called. */
  hold(pattern: Pattern, times = Infinity): () => void {
    return this.addHeldRule((opened) => ({ pattern, left: times, wait: () => opened }));
  }

  /** Like `hold`, but the server handles the request at once and only the response waits. */
  holdResponse(pattern: Pattern, times = Infinity): () => void {
    return this.addHeldRule((opened) => ({ pattern, left: times, beforeResponse: () => opened }));
  }

  /**
   * After `after` chunks, `break` drops the connection, `stall` sends nothing until the returned
   * function is called, and `tear` splits each further chunk inside a Chinese character.
   */
  disturbStream(pattern: Pattern, kind: StreamFault, after = 0, times = 1): () => void {
    return this.addHeldRule((released) => ({
      pattern,
      left: times,
      trouble: { kind, after, released },
    }));
  }

  private addHeldRule(ruleFor: (released: Promise<void>) => Rule): () => void {
    let open = () => {};
    const rule = ruleFor(new Promise<void>((resolve) => (open = resolve)));
    const release = () => {
      rule.left = 0;
      this.releases.delete(release);
      open();
    };
    this.rules.push(rule);
    this.releases.add(release);
    return release;
  }

  /** Speed of AI-generated streams: 1 is realistic, 10 is ten times as fast, 0 has no delays. */
  setModelPace(pace: number) {
    this.world.modelPace = pace;
  }

  /** Requests with a current access token get code 10010. A token refresh returns a valid one. */
  expireAccessTokens() {
    this.world.logins.expireAccessTokens();
  }

  refuseRefresh(times = Infinity) {
    this.fail('/api/user/refresh_token', { code: 998, msg: '登录已失效，请重新登录' }, times);
  }

  /** Requests with a current login get code 998. */
  endLogins() {
    this.world.logins.endAll();
  }

  received(pattern: Pattern): ReceivedRequest[] {
    return this.requests.filter(({ method, path }) => matches(pattern, method, path));
  }

  count(pattern: Pattern): number {
    return this.received(pattern).length;
  }

  /** Waits until the path has been asked for `count` times, and gives the last of those requests. */
  waitFor(pattern: Pattern, count = 1, milliseconds = 5000): Promise<ReceivedRequest> {
    return new Promise((resolve, reject) => {
      const look = () => {
        const request = this.received(pattern)[count - 1];
        if (!request) return;
        stop();
        resolve(request);
      };
      const stop = () => {
        clearTimeout(timer);
        this.watchers.delete(look);
      };
      const timer = setTimeout(() => {
        stop();
        reject(new Error(`${pattern} came ${this.count(pattern)} of ${count} times`));
      }, milliseconds);
      this.watchers.add(look);
      look();
    });
  }

  /** Waits until no request has arrived for this long. */
  async waitForIdle(milliseconds = 700): Promise<void> {
    for (let seen = -1; seen !== this.requests.length;) {
      seen = this.requests.length;
      await new Promise((resolve) => setTimeout(resolve, milliseconds));
    }
  }

  /** Waits while `holdResponse` delays the response. */
  async waitToRespond(method: string, path: string): Promise<void> {
    const rules = this.rules.filter(
      ({ beforeResponse, left, pattern }) =>
        beforeResponse && left > 0 && matches(pattern, method, path),
    );
    rules.forEach((rule) => (rule.left -= 1));
    await Promise.all(rules.map((rule) => rule.beforeResponse?.()));
  }

  /** Records a request, waits as the rules say, and returns how its response must be changed. */
  async receive(request: ReceivedRequest): Promise<Pick<Rule, 'failure' | 'trouble' | 'spoil'>> {
    this.requests.push(request);
    [...this.watchers].forEach((look) => look());
    const rules = this.rules.filter(
      ({ pattern, left }) => left > 0 && matches(pattern, request.method, request.path),
    );
    const failing = rules.find(({ failure }) => failure);
    const troubling = failing ? undefined : rules.find(({ trouble }) => trouble);
    const spoiling = failing ? undefined : rules.find(({ spoil }) => spoil);
    const used = rules.filter((rule) => rule.wait || [failing, troubling, spoiling].includes(rule));
    used.forEach((rule) => (rule.left -= 1));
    await Promise.all(used.map((rule) => rule.wait?.()));
    return { failure: failing?.failure, trouble: troubling?.trouble, spoil: spoiling?.spoil };
  }
}
