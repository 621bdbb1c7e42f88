import type { Trouble } from './event-stream';
import { fillReadyAccount } from './world/ready-account';
import type { World } from './world/world';

export interface ReceivedRequest {
  method: string;
  path: string;
  query: string;
  headers: Record<string, string>;
  /** What was sent: parsed where it is JSON, else the text. */
  body: unknown;
}

/** What a call is answered with instead: an envelope code, or a bare HTTP answer. */
export type Failure =
  { code: number; msg?: string } | { status: number; body?: string; contentType?: string };

/** A path such as "/api/user/logout", or "POST /api/user/logout"; "*" stands for any text. */
export type Pattern = string | RegExp;

interface Rule {
  pattern: Pattern;
  left: number;
  wait?: () => Promise<unknown>;
  /** As `wait`, once the answer is ready. */
  sends?: () => Promise<unknown>;
  failure?: Failure;
  spoil?: (data: unknown) => unknown;
  trouble?: { kind: Trouble; after: number; released: Promise<unknown> };
}

function matches(pattern: Pattern, method: string, path: string): boolean {
  if (pattern instanceof RegExp) return pattern.test(`${method} ${path}`);
  const text = pattern.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*');
  return new RegExp(`^${text}$`).test(pattern.startsWith('/') ? path : `${method} ${path}`);
}

/** Tells the server how to misbehave, and what it has received. */
export class Control {
  requests: ReceivedRequest[] = [];
  private rules: Rule[] = [];
  private releases = new Set<() => void>();
  private watchers = new Set<() => void>();

  constructor(private readonly world: World) {}

  /** Gives the world back as it began, forgets rules and requests, and lets held calls go. */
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

  /** Answers with what a faulty server would make of the data. */
  spoil<Data>(pattern: Pattern, change: (data: Data) => unknown, times = 1) {
    this.rules.push({ pattern, left: times, spoil: (data) => change(data as Data) });
  }

  /** Keeps matching calls waiting until the returned function is called. */
  hold(pattern: Pattern, times = Infinity): () => void {
    return this.until((opened) => ({ pattern, left: times, wait: () => opened }));
  }

  /** The same for calls that the server has already carried out: only their answers are late. */
  holdAnswer(pattern: Pattern, times = Infinity): () => void {
    return this.until((opened) => ({ pattern, left: times, sends: () => opened }));
  }

  /**
   * Lets a stream `break` off or `stall` after so many packets, or `tear`s every later packet inside
   * a Chinese character. The returned function lets stalled ones go on.
   */
  trouble(pattern: Pattern, kind: Trouble, after = 0, times = 1): () => void {
    return this.until((released) => ({ pattern, left: times, trouble: { kind, after, released } }));
  }

  private until(ruleFor: (released: Promise<void>) => Rule): () => void {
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

  /** 1 lets the model write its streams as a real one does, 10 ten times as fast, 0 at once. */
  setModelPace(pace: number) {
    this.world.modelPace = pace;
  }

  /** Every access token given out so far is answered 10010; a refresh gives a good one. */
  expireAccessTokens() {
    this.world.logins.expireAccessTokens();
  }

  refuseRefresh(times = Infinity) {
    this.fail('/api/user/refresh_token', { code: 998, msg: '登录已失效，请重新登录' }, times);
  }

  /** Every login made so far is answered 998. */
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

  /** Waits until nothing has been asked for a while. */
  async quiet(milliseconds = 700): Promise<void> {
    for (let seen = -1; seen !== this.requests.length;) {
      seen = this.requests.length;
      await new Promise((resolve) => setTimeout(resolve, milliseconds));
    }
  }

  /** Waits as long as the answer to a request is held back. */
  async maySend(method: string, path: string): Promise<void> {
    const rules = this.rules.filter(
      ({ sends, left, pattern }) => sends && left > 0 && matches(pattern, method, path),
    );
    rules.forEach((rule) => (rule.left -= 1));
    await Promise.all(rules.map((rule) => rule.sends?.()));
  }

  /** Notes a request, waits as told, and gives what goes wrong with its answer, if anything. */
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
