/** @jest-environment node */
import { createServer } from '../create-server';
import { PAGE_VARIANTS } from '../pages/page-variants';
import { TestClient } from '../test-client';
import { chaptersOf } from '../world/article-text';
import { paragraphsOf } from '../world/document';
import type { Article } from '../world/records';

import { outlineOf } from './outline';

const server = createServer();
const { world } = server;

const packetsOf = async (client: TestClient, path: string, entryId: string) => {
  const init = { method: 'POST', headers: client.headers, body: `{"entry_id":"${entryId}"}` };
  const response = await server.app.request(`/api/tidewick/v1/model/${path}`, init);
  const lines = (await response.text()).split('\n').filter(Boolean);
  return lines.map((line) => JSON.parse(line.replace(/^data: /, '')).data);
};

test('every node follows its parent and cites existing paragraphs', () => {
  const isSound = (article: Article) => {
    const ids = new Set(paragraphsOf(chaptersOf(article)).map(({ id }) => id));
    const seen = new Set([0]);
    const nodes = outlineOf(article);
    return (
      nodes.length > 0 &&
      nodes.every(({ id, parent_id, position_ids = [] }) => {
        seen.add(id);
        return (
          parent_id < id &&
          seen.has(parent_id) &&
          position_ids.every((position) => ids.has(position))
        );
      })
    );
  };
  expect(world.articles.filter((article) => !isSound(article))).toEqual([]);
});

test('a multi-source outline cites paragraphs that the server returns for its sources', async () => {
  server.control.setModelPace(0);
  const client = new TestClient(server);
  await client.login();
  const summary = [...world.topics.values()][0]?.summary.id ?? '';
  const nodes = (await packetsOf(client, 'multi_outline', summary)).flat();
  const { data } = await client.call('novel_form/get', { entry_id: summary });
  const sourceIds = data.novel_form.related_resource.map(
    (source: { entry_id: string }) => source.entry_id,
  );
  const cited = nodes.flatMap(({ positions }) => Object.entries(positions));
  expect(cited.length).toBeGreaterThan(10);
  for (const [id, groups] of cited) {
    expect(sourceIds).toContain(id);
    const { data: returned } = await client.call('position/list', { entry_id: id });
    const returnedIds = returned.map((position: { position_id: number }) => position.position_id);
    const ids = (groups as { position_id: number }[][])
      .flat()
      .map((citation) => citation.position_id);
    expect(returnedIds).toEqual(expect.arrayContaining(ids));
  }
});

const visibleText = (html: string) =>
  html
    .replace(/<(style|script)[^]*?<\/\1>/g, '')
    .replace(/<[^>]+>/g, '')
    .replace(/&shy;|&#8203;/g, '')
    .replace(/&#(\d+);/g, (_, code) => String.fromCharCode(code))
    .normalize('NFKC')
    .replace(/\s/g, '');
const insertedByScript = ['late', 'redrawn'];

test.each(Object.keys(PAGE_VARIANTS).filter((variant) => !insertedByScript.includes(variant)))(
  'a page of the kind "%s" contains every cited passage word for word',
  async (variant) => {
    const articles = world.articles.filter(({ feature }) => feature && !feature.isPdf);
    for (const article of [...articles, ...world.articles.slice(0, 20)]) {
      const page = await server.app.request(`/articles/${article.id}?variant=${variant}`);
      const text = visibleText(await page.text());
      for (const passage of paragraphsOf(chaptersOf(article))) {
        expect(text).toContain(visibleText(passage.text));
      }
    }
  },
);
