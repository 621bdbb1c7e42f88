import type { Random } from './random';

/** At a pace of 1: milliseconds before the first packet, and on average before each further one. */
const FIRST_DELAY = 500;
const PACKET_DELAY = 32;

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/**
 * A response that streams the packets. At a `pace` of 1 they arrive as slowly as an AI model
 * generates them, at 10 ten times as fast, and at 0 without delays.
 */
export function eventStream(
  packets: Iterable<string> | AsyncIterable<string>,
  random: Random,
  pace: number,
): Response {
  const encoder = new TextEncoder();
  const source = (async function* () {
    yield* packets;
  })();
  let sent = 0;
  const body = new ReadableStream<Uint8Array>({
    async pull(controller) {
      const { done, value: packet } = await source.next();
      if (done) return controller.close();
      const time = sent === 0 ? FIRST_DELAY : PACKET_DELAY * (0.4 + 1.2 * random.next());
      await wait(pace > 0 ? time / pace : 0);
      sent += 1;
      controller.enqueue(encoder.encode(`data: ${packet}\n\n`));
    },
    cancel: () => void source.return(),
  });
  return new Response(body, {
    headers: { 'Content-Type': 'text/event-stream; charset=utf-8', 'Cache-Control': 'no-cache' },
  });
}

/**
 * `break`: the connection drops. `stall`: no more data arrives until the fault is released. `tear`:
 * chunks are split, if possible inside a character.
 */
export type StreamFault = 'break' | 'stall' | 'tear';

/** An index inside the first character of three or more bytes, else the middle. */
function findSplitIndex(bytes: Uint8Array): number {
  const start = bytes.findIndex((byte) => byte >= 0xe0);
  return start < 0 ? bytes.length >> 1 : start + 1;
}

/**
 * Returns a response that forwards the data and applies `fault` after `after` chunks. A stalled
 * stream continues when `released` resolves.
 */
export function withStreamFault(
  response: Response,
  fault: StreamFault,
  after: number,
  released: Promise<unknown>,
): Response {
  const reader = response.body?.getReader();
  if (!reader) return response;
  let forwarded = 0;
  const body = new ReadableStream<Uint8Array>({
    async pull(controller) {
      if (fault === 'stall' && forwarded === after) await released;
      if (fault === 'break' && forwarded === after) {
        void reader.cancel();
        // When the connection drops, browsers discard data that they haven't read yet.
        await wait(1000);
        return controller.error(new Error('The control has dropped the connection'));
      }
      const { done, value } = await reader.read();
      if (done) return controller.close();
      forwarded += 1;
      if (fault !== 'tear' || forwarded <= after) return controller.enqueue(value);
      const splitIndex = findSplitIndex(value);
      controller.enqueue(value.slice(0, splitIndex));
      await wait(5);
      controller.enqueue(value.slice(splitIndex));
    },
    cancel: (reason) => reader.cancel(reason),
  });
  return new Response(body, response);
}
