import {
  type StreamHandlers,
  streamKeyPoints,
  streamMultiOutline,
  streamOutline,
} from '@/services/api/ai-streams';
import type { AiStreamRequest, OutlinePacket } from '@/services/api/types/ai-content';
import { EntryType } from '@/services/api/types/enums';

import { ArticleFeed, type FeedInputs } from './article-feed';
import type { BodyCommand } from './protocol';

jest.mock('@/services/api/ai-streams');

const article = {
  entryId: 'e',
  entryType: EntryType.Web,
  bound: { entryId: 'bound', entryType: EntryType.Pdf },
};
const inputs: FeedInputs = {
  isLoggedIn: true,
  tab: 0,
  modelName: '',
  expandAll: true,
  locateEnabled: true,
};

interface Started<Chunk extends unknown[]> extends StreamHandlers<Chunk> {
  request: AiStreamRequest;
  stopped: boolean;
}

/** The streams that the feed has started. The tests call their handlers as the server would. */
const keyPoints: Started<[string]>[] = [];
const outlines: Started<[OutlinePacket | null]>[] = [];

function record<Chunk extends unknown[]>(streams: Started<Chunk>[]) {
  return (request: AiStreamRequest, handlers: StreamHandlers<Chunk>) => {
    const stream = { request, ...handlers, stopped: false };
    streams.push(stream);
    return () => {
      stream.stopped = true;
    };
  };
}

function open(initialInputs: Partial<FeedInputs> = {}, feedArticle = article) {
  const sent: BodyCommand[] = [];
  const listener = { onSettledTabs: jest.fn(), onImages: jest.fn(), onOutline: jest.fn() };
  const feed = new ArticleFeed(feedArticle, listener);
  feed.attachPage({ send: (command) => sent.push(command) });
  let current = { ...inputs, ...initialInputs };
  feed.update(current);
  return {
    feed,
    listener,
    change: (changes: Partial<FeedInputs>) => feed.update((current = { ...current, ...changes })),
    /** Returns the commands sent since the last call. */
    sent: () => sent.splice(0),
  };
}

const node = (id: number) => ({
  data: { outlines: [{ id, headline: '标题', position_ids: [3] }] },
});
const fail = (stream: Pick<StreamHandlers<never[]>, 'onError'>) =>
  stream.onError?.(new Error('Network error'));

beforeEach(() => {
  keyPoints.length = 0;
  outlines.length = 0;
  jest.mocked(streamKeyPoints).mockImplementation(record(keyPoints));
  jest.mocked(streamOutline).mockImplementation(record(outlines));
});

test('requests only the visible tab, once, and only after login', () => {
  const { feed, change, sent } = open({ isLoggedIn: false });
  feed.pageReady();
  expect(sent()).toEqual([
    { type: 'set_tab_state', keyPoints: 'gated', fullText: 'gated' },
    { type: 'set_expand_all', expanded: true },
  ]);
  change({ isLoggedIn: true });
  change({ tab: 1 });
  change({ tab: 0 });
  change({ expandAll: false });
  expect(keyPoints.map(({ request }) => request)).toEqual([
    { entry_id: 'bound', entry_type: EntryType.Pdf, media_type: 0 },
  ]);
  expect(outlines.map(({ request }) => request)).toEqual([
    { entry_id: 'e', entry_type: EntryType.Web, media_type: 0 },
  ]);
});

test('sends all received content and the tab states to a reloaded page', () => {
  const { feed, change, sent, listener } = open();
  feed.pageReady();
  keyPoints[0]!.onChunk('一\\n', false);
  keyPoints[0]!.onChunk('二', false);
  keyPoints[0]!.onChunk('', true);
  expect(listener.onSettledTabs).toHaveBeenLastCalledWith([0]);
  change({ tab: 1 });
  outlines[0]!.onChunk(node(1), false);
  sent();
  feed.pageReady();
  expect(sent()).toMatchObject([
    { type: 'patch_keypoints', delta: '一\n二', complete: true, replace: true },
    { type: 'patch_outline', ops: [{ id: 1, theme: '标题', hasPosition: true }], complete: false },
    { type: 'set_images' },
    { type: 'set_tab_state', keyPoints: 'ready' },
    { type: 'set_expand_all' },
  ]);
  change({ locateEnabled: false });
  expect(sent()[0]).toMatchObject({ ops: [{ id: 1, hasPosition: false }] });
  expect(feed.positionsOf('1')).toEqual({ e: [[{ position_id: 3 }]] });
  expect(feed.positionsOf('2')).toBeUndefined();
});

test('changing the model stops the running streams and starts again', () => {
  const { feed, change, sent, listener } = open();
  feed.pageReady();
  keyPoints[0]!.onChunk('旧', false);
  change({ tab: 1 });
  outlines[0]!.onChunk(node(1), false);
  sent();
  change({ modelName: 'new' });
  expect([keyPoints[0], outlines[0]]).toMatchObject([{ stopped: true }, { stopped: true }]);
  expect(listener.onSettledTabs).toHaveBeenLastCalledWith([]);
  expect(sent()[0]).toEqual({ type: 'reset_generation' });
  expect(outlines[1]!.request.model_name).toBe('new');
  change({ tab: 0 });
  expect(keyPoints[1]!.request.model_name).toBe('new');
  feed.pageReady();
  expect(JSON.stringify(sent())).not.toMatch(/旧|标题/);
  feed.close();
  expect([keyPoints[1], outlines[1]]).toMatchObject([{ stopped: true }, { stopped: true }]);
});

test('retries failed streams without content, but accepts an empty outline', () => {
  const { feed, change, sent, listener } = open();
  feed.pageReady();
  fail(keyPoints[0]!);
  keyPoints[0]!.onChunk('', true);
  expect(sent().at(-1)).toMatchObject({ type: 'patch_keypoints', complete: true, failed: true });
  change({ tab: 1 });
  fail(outlines[0]!);
  outlines[0]!.onChunk(null, true);
  expect(sent().at(-2)).toMatchObject({ type: 'patch_outline', complete: true, failed: true });
  expect(listener.onSettledTabs).toHaveBeenLastCalledWith([]);

  feed.retry();
  expect(sent()[0]).toMatchObject({ type: 'patch_outline', complete: false });
  outlines[1]!.onChunk(null, true);
  expect(listener.onSettledTabs).toHaveBeenLastCalledWith([1]);
  sent();
  feed.pageReady();
  expect(sent()[0]).toMatchObject({ type: 'patch_outline', complete: true });
  change({ tab: 0 });
  keyPoints[1]!.onChunk('', true);
  change({ tab: 1 });
  change({ tab: 0 });
  expect([keyPoints.length, outlines.length]).toEqual([3, 2]);
});

test("a node that can't be read doesn't change the outline", () => {
  const { feed, sent } = open({ tab: 1 });
  feed.pageReady();
  outlines[0]!.onChunk(node(1), false);
  const broken = { id: 2, extends: [{ extend_type: 1, table: [null] }] };
  expect(() => outlines[0]!.onChunk({ data: { outlines: [broken] } } as never, false)).toThrow();
  sent();
  outlines[0]!.onChunk(null, true);
  expect(sent()[0]).toMatchObject({ type: 'patch_outline', ops: [], complete: true });
});

test('keeps partial content until a retry', () => {
  const { feed, change, sent, listener } = open();
  feed.pageReady();
  keyPoints[0]!.onChunk('半', false);
  fail(keyPoints[0]!);
  keyPoints[0]!.onChunk('', true);
  expect(listener.onSettledTabs).toHaveBeenLastCalledWith([0]);
  change({ tab: 1 });
  change({ tab: 0 });
  expect(keyPoints).toHaveLength(1);
  sent();
  feed.pageReady();
  expect(sent()[0]).toMatchObject({ delta: '半', complete: true, failed: true });
  feed.retry();
  expect(sent()).toEqual([{ type: 'patch_keypoints', delta: '', complete: false, replace: true }]);
  expect(listener.onSettledTabs).toHaveBeenLastCalledWith([]);
  expect([keyPoints.length, outlines.length]).toEqual([2, 1]);
});

test('requests a multi-source outline without a model, and reads the sources of each node', () => {
  jest.mocked(streamMultiOutline).mockImplementation((request, { onChunk }) => {
    expect(request).toEqual({ entry_id: 'e', entry_type: EntryType.Multi, media_type: 0 });
    onChunk({ data: [{ id: 7, positions: { a: [[{ position_id: 1 }]], b: [] } }] }, false);
    return () => {};
  });
  const { feed } = open({ tab: 1, modelName: 'x' }, { ...article, entryType: EntryType.Multi });
  feed.pageReady();
  expect(feed.positionsOf('7')).toEqual({ a: [[{ position_id: 1 }]] });
});

test('sends only the latest version of a node that grows', () => {
  const { feed, sent } = open({ tab: 1 });
  feed.pageReady();
  const grow = (content: string) =>
    outlines[0]!.onChunk({ data: { outlines: [{ id: 1, content }] } }, false);
  grow('潮');
  grow('潮汐');
  sent();
  grow('潮汐<hl>表<');
  expect(sent()[0]).toMatchObject({ ops: [{ id: 1, content: '潮汐<hl>表</hl>' }] });
  expect(feed.positionsOf('1')).toBeUndefined();
});
