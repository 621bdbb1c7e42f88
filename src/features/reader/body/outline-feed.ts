import { streamMultiOutline, streamOutline, type StreamHandlers } from '@/services/api/ai-streams';
import type {
  AiStreamRequest,
  CitedPassages,
  MultiOutlinePacket,
  OutlineItem,
  OutlinePacket,
} from '@/services/api/types/ai-content';
import { EntryType } from '@/services/api/types/enums';

import {
  buildImagePayload,
  convertMountImagesToImageItems,
  type ImageItem,
} from './outline-images';
import { diffOutlines, type SentNodes } from './outline-ops';
import type { PaneFeed, SendCommand, StreamState } from './pane-feed';

/** The pictures of outline nodes by the node's id. */
export type ImageRegistry = ReadonlyMap<string, ImageItem[]>;

export interface OutlineListener {
  /** The whole outline is there. */
  onSettled: () => void;
  onImages: (registry: ImageRegistry) => void;
  /** Whether there is any of the outline to see. */
  onOutline: (isThere: boolean) => void;
}

export interface OutlineFeed extends PaneFeed {
  /** What a node cites; nothing where it cites nothing. */
  positionsOf(nodeId: string): CitedPassages | undefined;
}

export function createOutlineFeed(
  request: AiStreamRequest,
  isLocateEnabled: () => boolean,
  send: SendCommand,
  { onSettled, onImages, onOutline }: OutlineListener,
): OutlineFeed {
  let state: StreamState = 'idle';
  let nodes: OutlineItem[] = [];
  const sent: SentNodes = new Map();
  let stop = () => {};

  function sendNodes(replace = false) {
    if (replace) sent.clear();
    send({
      type: 'patch_outline',
      ops: diffOutlines(sent, nodes, isLocateEnabled()),
      complete: state === 'done' || state === 'broken',
      ...(replace && { replace }),
      ...(state === 'broken' && { failed: true }),
    });
    const { images, registry } = buildImagePayload(imagesOf(nodes, request.entry_id));
    send({ type: 'set_images', images });
    onImages(registry);
    onOutline(nodes.length > 0);
  }

  function run() {
    state = 'running';
    nodes = [];
    sendNodes(true);
    let failed = false;
    const listen = <Packet>(nodesOf: (packet: Packet) => OutlineItem[] | undefined) =>
      ({
        onError() {
          failed = true;
        },
        onChunk(packet, done) {
          const arrived = packet && nodesOf(packet);
          if (Array.isArray(arrived)) {
            const read = arrived.map((node) => readNode(node, request.entry_id));
            // What can't be shown throws here and is left out, or it would spoil all that follows.
            diffOutlines(new Map(), read);
            nodes = [...nodes, ...read];
          }
          if (done) state = failed ? 'broken' : 'done';
          sendNodes();
          if (!done) return;
          // A failure that left nothing can be tried again; an outline without nodes is one all the same.
          if (failed && nodes.length === 0) state = 'idle';
          else onSettled();
        },
      }) satisfies StreamHandlers<[Packet | null]>;
    stop =
      request.entry_type === EntryType.Multi
        ? streamMultiOutline(
            request,
            listen(({ data }: MultiOutlinePacket) => data),
          )
        : streamOutline(
            request,
            listen(({ data }: OutlinePacket) => data?.outlines),
          );
  }

  return {
    start() {
      if (state === 'idle') run();
    },
    giveUp() {
      if (state !== 'idle' && state !== 'broken') return;
      state = 'idle';
      nodes = [];
      sendNodes(true);
    },
    resend() {
      if (nodes.length > 0) sendNodes(true);
    },
    stop: () => stop(),
    positionsOf: (nodeId) =>
      nodes.findLast(({ id, position }) => String(id) === nodeId && position)?.position,
  };
}

/** Brings the heading and the citations of both kinds of outline into one form. */
function readNode(node: OutlineItem, entryId: string): OutlineItem {
  const position = { ...node.position };
  if (node.position_ids?.length) {
    position[entryId] = [node.position_ids.map((position_id) => ({ position_id }))];
  }
  for (const [source, groups] of Object.entries(node.positions ?? {})) {
    if (groups?.length) position[source] = groups;
  }
  return {
    ...node,
    theme: node.theme || node.headline,
    position: Object.keys(position).length > 0 ? position : undefined,
  };
}

function imagesOf(nodes: OutlineItem[], entryId: string): Map<string, ImageItem[]> {
  const groups = new Map<string, ImageItem[]>();
  for (const { id, mount_images, position } of nodes) {
    if (!mount_images?.length) continue;
    groups.set(String(id), convertMountImagesToImageItems(mount_images, entryId, position));
  }
  return groups;
}
