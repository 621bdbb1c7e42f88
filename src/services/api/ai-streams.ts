import { type EventStreamHandlers, openEventStream } from '@/services/http/event-stream';

import type { AiStreamRequest, MultiOutlinePacket, OutlinePacket } from './types/ai-content';

const BASE_PATH = '/api/tidewick/v1/model';

/** Unless it is stopped, a stream ends with one `onChunk` call with `done` set and no content. */
export interface StreamHandlers<Chunk extends unknown[]> extends Pick<
  EventStreamHandlers,
  'onStart' | 'onError'
> {
  onChunk: (...chunk: [...content: Chunk, done: boolean]) => void;
}

/** Stops the stream. No handler is called after it. */
export type StopStream = () => void;

interface KeyPointsPacket {
  data?: { text?: string; content?: string };
}

/** Streams the key points as pieces of one Markdown text. */
export function streamKeyPoints(
  request: AiStreamRequest,
  { onChunk, ...handlers }: StreamHandlers<[piece: string]>,
): StopStream {
  const onPacket = (packet: unknown) => {
    const { data } = packet as KeyPointsPacket;
    const piece = data?.text || data?.content;
    if (piece) onChunk(piece, false);
  };
  const onEnd = () => onChunk('', true);
  return openEventStream(
    `${BASE_PATH}/smart_outline`,
    request,
    { ...handlers, onPacket, onEnd },
    '[StreamKeyPoints]',
  );
}

/** Streams the outline of an article with one source. */
export function streamOutline(
  request: AiStreamRequest,
  handlers: StreamHandlers<[packet: OutlinePacket | null]>,
): StopStream {
  return streamPackets('outline', request, handlers);
}

/** Streams the outline of a multi-source article. */
export function streamMultiOutline(
  request: AiStreamRequest,
  handlers: StreamHandlers<[packet: MultiOutlinePacket | null]>,
): StopStream {
  return streamPackets('multi_outline', request, handlers);
}

function streamPackets<Packet>(
  name: string,
  request: AiStreamRequest,
  { onChunk, ...handlers }: StreamHandlers<[packet: Packet | null]>,
): StopStream {
  const onPacket = (packet: unknown) => onChunk(packet as Packet, false);
  const onEnd = () => onChunk(null, true);
  return openEventStream(
    `${BASE_PATH}/${name}`,
    request,
    { ...handlers, onPacket, onEnd },
    '[Streaming]',
  );
}

interface InspirationPacket {
  data?: { enlightenment?: string; connection_point?: string };
}

/** Streams the inspiration: two texts about how the article relates to the user, in pieces. */
export function streamInspiration(
  request: AiStreamRequest,
  { onChunk, ...handlers }: StreamHandlers<[text: string, connectionPoint: string]>,
): StopStream {
  const onPacket = (packet: unknown) => {
    const { data } = packet as InspirationPacket;
    onChunk(data?.enlightenment || '', data?.connection_point || '', false);
  };
  const onEnd = () => onChunk('', '', true);
  return openEventStream(
    `${BASE_PATH}/enlightenment`,
    request,
    { ...handlers, onPacket, onEnd },
    '[Streaming Inspiration]',
  );
}
