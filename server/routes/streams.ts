import type { Api, Call } from '../api';
import { eventStream } from '../event-stream';
import { keyPointsOf } from '../generated/key-points';
import { gatheredOutlineOf, outlineOf } from '../generated/outline';
import { pieces } from '../generated/pieces';
import { Random } from '../random';
import type { Article } from '../world/records';

/** Nodes of an outline that one packet carries. */
const NODES = 2;

/** What the model writes while the app listens. */
export function streamRoutes({ file, world }: Api) {
  const stream = (
    path: string,
    write: (article: Article, random: Random, call: Call) => unknown[],
  ) =>
    file(`/api/tidewick/v1/model/${path}`, async (call) => {
      void call.account;
      const article = world.entry(call.body.id('entry_id'));
      const random = new Random(article.id + call.body.text('model_name'));
      const packets = write(article, random, call).map((data) => ({ code: 0, msg: 'ok', data }));
      return eventStream(packets, random, world.modelPace);
    });
  const byNodes = <T>(nodes: T[]) =>
    Array.from({ length: Math.ceil(nodes.length / NODES) }, (_, i) =>
      nodes.slice(i * NODES, (i + 1) * NODES),
    );

  stream('smart_outline', (article, random) =>
    pieces(keyPointsOf(article), random).map((text) => ({ text })),
  );
  stream('outline', (article) => byNodes(outlineOf(article)).map((outlines) => ({ outlines })));
  stream('multi_outline', (article) => byNodes(gatheredOutlineOf(article)));
  stream('enlightenment', ({ story }, random, { reader }) => [
    ...pieces(`**${story.quote}**`, random).map((enlightenment) => ({ enlightenment })),
    ...pieces(
      reader.introduction
        ? `你在“我的介绍”里写道：${reader.introduction}\\n不妨想一想：${story.hook}，和你有什么关系？`
        : story.hook,
      random,
    ).map((connection_point) => ({ connection_point })),
  ]);
}
