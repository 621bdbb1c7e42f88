import type { Api, Call } from '../api';
import { badField } from '../errors';
import { pageByIndex } from '../lists';
import { feedEntry } from '../present/entry';
import { novelFormDetail, pageUrlOf } from '../present/novel-form';
import { Random } from '../random';
import { chaptersOf } from '../world/article-text';
import { paragraphsOf } from '../world/document';
import type { Article } from '../world/records';
import { stripHighlights } from '../world/text';

export const BRIEF_MODEL = '潮芯轻快';
const MODELS = ['潮芯标准', BRIEF_MODEL, '潮芯深思'];

export function articleRoutes({ post, world }: Api) {
  const entryOf = ({ body }: Call) => world.entry(body.requiredText('entry_id'));
  const resourceOf = (article: Article) => ({
    entry_id: article.id,
    entry_type: article.type,
    title: article.title,
    orig_url: pageUrlOf(article),
  });

  const novelForm = (call: Call) => novelFormDetail(world, call.reader, entryOf(call));
  post('/api/tidewick/v1/novel_form/get', novelForm);
  post('/api/novel_form/get', novelForm);
  post('/api/novel_form/generate', novelForm);

  post('/api/tidewick/v1/entry_detail/get', (call) => ({ resource: resourceOf(entryOf(call)) }));
  post('/api/readers/url/detail', ({ body }) =>
    resourceOf(world.entry(body.requiredText('url_id'))),
  );
  post('/api/multi/detail', ({ body }) => {
    const summary = world.entry(body.requiredText('multi_id'));
    return { ...resourceOf(summary), items: summary.combinedArticles.map(resourceOf) };
  });

  post('/api/tidewick/v1/position/list', (call) =>
    paragraphsOf(chaptersOf(entryOf(call))).map(({ id, text }) => ({
      position_id: id,
      // The production server sends some passages with the HTML tags of their page.
      content: id % 2 ? `<p>${stripHighlights(text)}</p>` : stripHighlights(text),
    })),
  );

  post('/api/novel_form/feed/recommend', (call) => {
    const article = entryOf(call);
    const others = world.articles.filter(
      (other) => other !== article && other.subject === article.subject,
    );
    const { items, ...rest } = pageByIndex(new Random(article.id).sample(others, 30), call.body, 3);
    return { feed_list: items.map((item) => feedEntry(world, call.reader, item)), ...rest };
  });

  post('/api/readers/resource/copy', (call) => {
    void call.account;
    entryOf(call);
    return { copied: true };
  });

  post('/api/tidewick/v1/model/list', () => ({ models: MODELS, default_model: MODELS[0] }));

  post('/api/tidewick/v1/behavior/report', ({ reader, body }) => {
    const items = body.records('item_list');
    if (items.length === 0) throw badField('item_list');
    for (const item of items) {
      const subscription = reader.subscriptions.get(item.requiredText('entry_id'));
      if (subscription) subscription.lastVisit = world.seconds();
    }
  });
}
