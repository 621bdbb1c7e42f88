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

/** The images of outline nodes by node id. */
export type ImageRegistry = ReadonlyMap<string, ImageItem[]>;

export interface OutlineListener {
  /** Called when the stream has ended, unless it failed before any node arrived. */
  onSettled: () => void;
  onImages: (registry: ImageRegistry) => void;
  /** Called with whether the outline has any nodes. */
  onOutline: (hasNodes: boolean) => void;
}

export interface OutlineFeed extends PaneFeed {
  /** The passages that a node cites, if any. */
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
    const createHandlers = <Packet>(nodesOf: (packet: Packet) => OutlineItem[] | undefined) =>
      ({
        onError() {
          failed = true;
        },
        onChunk(packet, done) {
          const newNodes = packet && nodesOf(packet);
          if (Array.isArray(newNodes)) {
            const converted = newNodes.map((node) => readNode(node, request.entry_id));
            // A node that can't be rendered throws here, so only its chunk is skipped. Otherwise it
            // would make every later update fail.
            diffOutlines(new Map(), converted);
            nodes = mergeNodes(nodes, converted);
          }
          if (done) state = failed ? 'broken' : 'done';
          sendNodes();
          if (!done) return;
          // Without any nodes, a failed stream can start again. An empty outline is a valid result.
          if (failed && nodes.length === 0) state = 'idle';
          else onSettled();
        },
      }) satisfies StreamHandlers<[Packet | null]>;
    stop =
      request.entry_type === EntryType.Multi
        ? streamMultiOutline(
            request,
            createHandlers(({ data }: MultiOutlinePacket) => data),
          )
        : streamOutline(
            request,
            createHandlers(({ data }: OutlinePacket) => data?.outlines),
          );
  }

  return {
    start() {
      if (state === 'idle') run();
    },
    retry() {
      if (state === 'idle' || state === 'broken') run();
    },
    resend() {
      // An outline may be complete without any nodes.
      if (nodes.length > 0 || state === 'done') sendNodes(true);
    },
    stop: () => stop(),
    positionsOf: (nodeId) => nodes.find(({ id }) => String(id) === nodeId)?.position,
  };
}

/**
 * Outlines of multi-source articles have other fields for headings and citations than those of
 * single articles. In the returned node, they are always in `theme` and `position`.
 */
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
    theme: closeHighlight(node.theme || node.headline),
    content: closeHighlight(node.content),
    position: Object.keys(position).length > 0 ? position : undefined,
  };
}

/** A text that is still growing may end inside a highlight or its tag, which would be visible. */
function closeHighlight(text?: string): string | undefined {
  const shown = text?.replace(/<\/?(hl?)?$/, '');
  const isOpen = shown && shown.lastIndexOf('<hl>') > shown.lastIndexOf('</hl>');
  return isOpen ? `${shown}</hl>` : shown;
}

/**
 * Replaces nodes that have arrived again, for instance with a longer text. If the new version has no
 * images or citations, the node keeps its old ones.
 */
function mergeNodes(nodes: OutlineItem[], added: OutlineItem[]): OutlineItem[] {
  const byId = new Map(nodes.map((node) => [String(node.id), node]));
  for (const node of added) {
    const old = byId.get(String(node.id));
    const images = node.mount_images?.length ? node.mount_images : old?.mount_images;
    const position = node.position ?? old?.position;
    byId.set(String(node.id), { ...node, mount_images: images, position });
  }
  return [...byId.values()];
}

function imagesOf(nodes: OutlineItem[], entryId: string): Map<string, ImageItem[]> {
  const groups = new Map<string, ImageItem[]>();
  for (const { id, mount_images, position } of nodes) {
    if (!mount_images?.length) continue;
    groups.set(String(id), convertMountImagesToImageItems(mount_images, entryId, position));
  }
  return groups;
}
