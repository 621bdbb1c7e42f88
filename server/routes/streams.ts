import { type Api, type Call, withOrigin } from '../api';
import { eventStream } from '../event-stream';
import { inspirationOf } from '../generated/inspiration';
import { keyPointsOf } from '../generated/key-points';
import { multiSourceOutlineOf, type OutlineNode, outlineOf } from '../generated/outline';
import { splitForStreaming } from '../generated/split-for-streaming';
import { listedSources } from '../present/novel-form';
import { Random } from '../random';
import { toJson } from '../to-json';
import type { Article } from '../world/records';

import { BRIEF_MODEL } from './articles';

const OUTLINE_NODES_PER_PACKET = 2;

/** Endpoints that stream texts as if an AI model were generating them. */
export function streamRoutes({ file, world }: Api) {
  const stream = (
    path: string,
    write: (article: Article, random: Random, call: Call) => unknown[],
  ) =>
    file(`/api/tidewick/v1/model/${path}`, async (call, c) => {
      void call.account;
      const article = world.entry(call.body.requiredText('entry_id'));
      const random = new Random(article.id + call.body.text('model_name'));
      const packets = write(article, random, call).map((data) =>
        withOrigin(toJson({ code: 0, msg: 'ok', data }), c),
      );
      return eventStream(packets, random, world.modelPace);
    });
  /** Sends nodes twice, because their texts grow: first the first half of the text, then all of it. */
  const toPackets = (nodes: OutlineNode[]) =>
    Array.from({ length: Math.ceil(nodes.length / OUTLINE_NODES_PER_PACKET) }, (_, i) => {
      const added = nodes.slice(i * OUTLINE_NODES_PER_PACKET, (i + 1) * OUTLINE_NODES_PER_PACKET);
      const started = added.map((node) => ({
        ...node,
        content: node.content.slice(0, node.content.length / 2),
      }));
      return [started, added];
    }).flat();

  stream('smart_outline', (article, random, { body }) => {
    const isBrief = body.text('model_name') === BRIEF_MODEL;
    const text = keyPointsOf(article, isBrief);
    // Most models send line breaks as a backslash and an "n".
    return splitForStreaming(isBrief ? text : text.replaceAll('\n', '\\n'), random).map(
      (piece) => ({
        text: piece,
      }),
    );
  });
  stream('outline', (article) => toPackets(outlineOf(article)).map((outlines) => ({ outlines })));
  stream('multi_outline', (article) =>
    toPackets(multiSourceOutlineOf(article, listedSources(article))),
  );
  stream('enlightenment', (article, random) => {
    const { enlightenment, connection_point } = inspirationOf(article);
    return [
      ...splitForStreaming(enlightenment, random).map((piece) => ({ enlightenment: piece })),
      ...splitForStreaming(connection_point, random).map((piece) => ({ connection_point: piece })),
    ];
  });
}
