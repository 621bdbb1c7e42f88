import { Hono } from 'hono';

import { ShareEntryType, ShareScene, type ShareSnapshot } from '@/services/api/types/share';

import { type Api, withOrigin } from '../api';
import { notFound } from '../errors';
import { escapeMarkup } from '../escape';
import { ORIGIN } from '../origin';
import { textPage } from '../pages/html';
import { sendImage } from '../pictures/send-image';
import { drawShareCard } from '../pictures/share-card';
import { findDaily } from '../world/dailies';
import { stripHighlights } from '../world/text';
import type { World } from '../world/world';

const IMAGE_FORMAT = 1;
const DELETED = 6;
const THEMES = [0, 1, 2, 3];

export function shareRoutes({ post, world }: Api) {
  post('/api/tidewick/v1/share/link/create', ({ body, reader }) => {
    const id = world.newId();
    world.sharers.set(id, reader.id);
    const channelId = body.text('channel_id');
    const entryId = body.text('multi_id') || body.text('entry_id');
    const snapshot: ShareSnapshot = {
      entry_id: entryId,
      entry_type: body.number('entry_type', ShareEntryType.Multi),
      ...(channelId && { channel_id: channelId }),
      share_scene: body.number('share_scene', ShareScene.Article),
      meta: body.has('meta')
        ? Object.fromEntries(
            (['entry_id', 'channel_id', 'topic_id', 'daily_id'] as const)
              .filter((name) => body.nested('meta').has(name))
              .map((name) => [name, body.nested('meta').text(name)]),
          )
        : {},
      is_deleted: false,
    };
    world.shares.set(id, snapshot);
    if (body.number('format') === IMAGE_FORMAT) {
      const images = THEMES.map((theme) => ({ theme, url: `${ORIGIN}/s/${id}/${theme}.png` }));
      return { images };
    }
    return { share_id: id, share_url: `${ORIGIN}/s/${id}` };
  });

  const getSnapshot = (id: string) => {
    const snapshot = world.shares.get(id);
    if (!snapshot) throw notFound('分享');
    const isChannelDeleted = world.channels.get(snapshot.entry_id ?? '')?.status === DELETED;
    return { ...snapshot, is_deleted: snapshot.is_deleted || isChannelDeleted };
  };
  post('/api/tidewick/v1/share/link/get', ({ body }) => getSnapshot(body.requiredText('share_id')));
  post('/api/share/link/copy', ({ account, query }) => {
    void account;
    return getSnapshot(query.requiredText('share_id'));
  });
}

/** The title, text and cover seed of the shared content. */
function describe(world: World, { entry_id: id = '', entry_type }: ShareSnapshot) {
  const article = world.findEntry(id);
  if (article) {
    const title = article.translatedTitle || article.title;
    return {
      seed: article.coverSeed,
      title,
      text: stripHighlights([article.abstract, ...article.viewpoints].join('')),
    };
  }
  const topic = world.topics.get(id);
  if (topic) {
    const { story, summary } = topic;
    return {
      seed: summary.coverSeed,
      title: story.name,
      text: stripHighlights([summary.abstract, ...summary.viewpoints].join('')),
    };
  }
  const channel = world.channels.get(id);
  if (channel) return { seed: id, title: channel.name ?? '', text: channel.description ?? '' };
  const daily = findDaily(world, id)?.record;
  if (daily) {
    const entries = (daily.blocks ?? []).flatMap(({ contents }) =>
      (contents ?? []).flatMap(({ entry_list }) => entry_list ?? []),
    );
    return {
      seed: `daily-${id}`,
      title: `潮芯日报｜${daily.title}`,
      text: entries.map(({ bold_content }) => `· ${bold_content}`).join('\n'),
    };
  }
  return {
    seed: `daily-${id}`,
    title: entry_type === ShareEntryType.Daily ? '潮芯日报' : '我订阅的频道',
    text: '打开潮芯，看看今天值得读的内容。',
  };
}

/** Serves the web pages of share links, and the share images. */
export function sharePages(world: World) {
  const pages = new Hono();
  pages.get('/:id', (c) => {
    const snapshot = world.shares.get(c.req.param('id'));
    if (!snapshot) return c.notFound();
    const { title, text } = describe(world, snapshot);
    return c.html(
      textPage(
        title,
        `<h1>${escapeMarkup(title)}</h1><p>${escapeMarkup(text)}</p><small>来自潮芯的分享</small>`,
      ),
    );
  });
  pages.get('/:id/:picture', (c) => {
    const snapshot = world.shares.get(c.req.param('id'));
    if (!snapshot) return c.notFound();
    const theme = Number.parseInt(c.req.param('picture'), 10);
    const address = withOrigin(`${ORIGIN}/s/${c.req.param('id')}`, c);
    return sendImage(c, () => drawShareCard(describe(world, snapshot), theme, address));
  });
  return pages;
}
