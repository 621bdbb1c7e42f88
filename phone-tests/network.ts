import { createServer } from '../server/create-server';

/**
 * Delay of each request in milliseconds of the fake clock. Long enough for placeholders to render.
 */
const REQUEST_DELAY = 60;

export const server = createServer({ now: () => Date.now() });

const working = new Set<Promise<unknown>>();
let open = 0;

/** Whether a request or a stream is still running. */
export const hasOpenRequests = () => open > 0;

/** The server needs real time, so the fake clock must wait for it. */
export const waitForServer = () => Promise.allSettled(working);

interface SharedObject {
  emit(name: string, ...facts: unknown[]): void;
}

declare const expo: { SharedObject: new () => SharedObject; modules: Record<string, unknown> };

/**
 * Fakes the native module of `expo/fetch`. All requests go to the stand-in server, whatever their
 * host.
 */
export function connectNetwork() {
  class NativeResponse extends expo.SharedObject {
    answer = new Response();
    private reader?: ReadableStreamDefaultReader<Uint8Array>;

    get _rawHeaders() {
      return [...this.answer.headers];
    }

    get status() {
      return this.answer.status;
    }

    get statusText() {
      return this.answer.statusText;
    }

    text() {
      return this.answer.text();
    }

    arrayBuffer() {
      return this.answer.arrayBuffer();
    }

    async startStreaming() {
      this.reader = this.answer.body?.getReader();
      open += 1;
      void this.passOn().finally(() => (open -= 1));
    }

    cancelStreaming() {
      void this.reader?.cancel();
    }

    private async passOn() {
      for (let part; (part = (await this.reader?.read())?.value);) {
        this.emit('didReceiveResponseData', new Uint8Array(part));
      }
      this.emit('didComplete');
    }
  }

  class NativeRequest {
    constructor(private readonly response: NativeResponse) {}

    async start(url: string, { method, headers }: RequestInit, body: BodyInit | null) {
      open += 1;
      await new Promise((resolve) => setTimeout(resolve, REQUEST_DELAY));
      const work = Promise.resolve(server.app.request(url, { method, headers, body }));
      working.add(work);
      this.response.answer = await work.finally(() => {
        working.delete(work);
        open -= 1;
      });
    }

    cancel() {
      this.response.cancelStreaming();
    }
  }

  expo.modules.ExpoFetchModule = { NativeRequest, NativeResponse };
  globalThis.fetch = jest.requireActual('expo/fetch').fetch;
}
