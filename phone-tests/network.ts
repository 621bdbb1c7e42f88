import { createServer } from '../server/create-server';

/**
 * Delay of each request in milliseconds of the fake clock. Long enough for placeholders to render.
 */
const REQUEST_DELAY = 60;

export const server = createServer({ now: () => Date.now() });

const pendingWork = new Set<Promise<unknown>>();
let openRequests = 0;

/** Whether a request or a stream is still running. */
export const hasOpenRequests = () => openRequests > 0;

/** The server's work takes real time. Wait for it before advancing the fake clock. */
export const waitForServer = () => Promise.allSettled(pendingWork);

interface SharedObject {
  emit(name: string, ...args: unknown[]): void;
}

declare const expo: { SharedObject: new () => SharedObject; modules: Record<string, unknown> };

/**
 * Fakes the native module of `expo/fetch`. All requests go to the stand-in server, whatever their
 * host.
 */
export function connectNetwork() {
  class NativeResponse extends expo.SharedObject {
    webResponse = new Response();
    private reader?: ReadableStreamDefaultReader<Uint8Array>;

    get _rawHeaders() {
      return [...this.webResponse.headers];
    }

    get status() {
      return this.webResponse.status;
    }

    get statusText() {
      return this.webResponse.statusText;
    }

    text() {
      return this.webResponse.text();
    }

    arrayBuffer() {
      return this.webResponse.arrayBuffer();
    }

    async startStreaming() {
      this.reader = this.webResponse.body?.getReader();
      openRequests += 1;
      void this.emitChunks().finally(() => (openRequests -= 1));
    }

    cancelStreaming() {
      void this.reader?.cancel();
    }

    private async emitChunks() {
      for (let part; (part = (await this.reader?.read())?.value);) {
        this.emit('didReceiveResponseData', new Uint8Array(part));
      }
      this.emit('didComplete');
    }
  }

  class NativeRequest {
    constructor(private readonly response: NativeResponse) {}

    async start(url: string, { method, headers }: RequestInit, body: BodyInit | null) {
      openRequests += 1;
      await new Promise((resolve) => setTimeout(resolve, REQUEST_DELAY));
      const work = Promise.resolve(server.app.request(url, { method, headers, body }));
      pendingWork.add(work);
      this.response.webResponse = await work.finally(() => {
        pendingWork.delete(work);
        openRequests -= 1;
      });
    }

    cancel() {
      this.response.cancelStreaming();
    }
  }

  expo.modules.ExpoFetchModule = { NativeRequest, NativeResponse };
  globalThis.fetch = jest.requireActual('expo/fetch').fetch;
}
