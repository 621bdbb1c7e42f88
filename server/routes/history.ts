import { ReadMode } from '@/services/api/types/enums';

import type { Api } from '../api';
import { badField, notFound } from '../errors';
import type { Fields } from '../fields';
import { pageByRank } from '../lists';
import { channelArticles, feedOf, subscribedChannels } from '../world/feeds';
import type { Reader } from '../world/reader';
import type { Article } from '../world/records';
import { stripHighlights, containsWord } from '../world/text';

export function historyRoutes({ post, world }: Api) {
  const addToHistory = (reader: Reader, article: Article, channelId: string) => {
    reader.history = reader.history.filter(({ entryId }) => entryId !== article.id);
    const reading = { id: world.newId(), entryId: article.id, channelId, time: world.seconds() };
    reader.history.unshift(reading);
  };

  /** The articles of a channel, or of all subscribed channels if no channel has this id. */
  const feedOfChannel = (reader: Reader, channelId: string) => {
    const channel = world.channels.get(channelId);
    return channel
      ? channelArticles(world, channel)
      : feedOf(world, subscribedChannels(world, reader)).map(({ article }) => article);
  };

  post('/api/tidewick/v1/reading/report_read', ({ reader, body }) => {
    const mode = body.number('read_mode', ReadMode.Exposure);
    const refs = body.records('entry_list');
    if (refs.length === 0) throw badField('entry_list');
    for (const ref of refs) {
      const article = world.findEntry(ref.requiredText('entry_id'));
      if (!article) continue;
      const channelId = ref.text('channel_id');
      if (mode !== ReadMode.BatchAbove && mode !== ReadMode.BatchBelow) {
        reader.readEntryIds.add(article.id);
        if (mode === ReadMode.Manual) addToHistory(reader, article, channelId);
        continue;
      }
      const isAbove = (other: Article) => Number(other.id) > Number(article.id);
      feedOfChannel(reader, channelId)
        .filter((other) => other !== article && isAbove(other) === (mode === ReadMode.BatchAbove))
        .forEach((other) => reader.readEntryIds.add(other.id));
    }
  });

  const reportOpened = ({ reader, body }: { reader: Reader; body: Fields }) => {
    const article = world.entry(body.requiredText('entry_id'));
    reader.readEntryIds.add(article.id);
    addToHistory(reader, article, body.text('channel_id'));
  };
  post('/api/tidewick/v1/reading/report', reportOpened);
  post('/api/hasRead/report_open', reportOpened);

  post('/api/tidewick/v1/reading/history/list', ({ reader, body }) => {
    const query = body.text('query').trim().toLowerCase();
    const readings = reader.history
      .flatMap((reading) => {
        const article = world.findEntry(reading.entryId);
        return article ? [{ reading, article }] : [];
      })
      .filter(({ article }) => containsWord(article, query));
    const { items, ...rest } = pageByRank(readings, body, ({ reading }) => reading.id);
    return {
      list: items.map(({ reading, article }) => ({
        id: reading.id,
        entry_id: article.id,
        entry_type: article.type,
        channel_id: reading.channelId,
        title: article.translatedTitle || article.title,
        content: stripHighlights(article.abstract),
        read_time: reading.time,
      })),
      total: readings.length,
      ...rest,
    };
  });

  post('/api/tidewick/v1/reading/history/clear', ({ reader }) => {
    reader.history = [];
  });

  post('/api/tidewick/v1/reading/history/delete', ({ reader, body }) => {
    const id = body.requiredText('id');
    if (!reader.history.some((reading) => reading.id === id)) throw notFound('阅读记录');
    reader.history = reader.history.filter((reading) => reading.id !== id);
  });
}
