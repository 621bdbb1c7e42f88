import type { EntryRef } from '@/services/api/types/common';
import { VoiceListType } from '@/services/api/types/voice';

import type { Api } from '../api';
import { eventStream } from '../event-stream';
import type { Fields } from '../fields';
import { pageByRank } from '../lists';
import { feedEntry } from '../present/entry';
import { Random } from '../random';
import { speechPackets } from '../speech/article-speech';
import { feedOf, subscribedChannels } from '../world/feeds';
import type { Reader } from '../world/reader';

/** Speech is streamed this many times as fast as AI-generated text. */
const SPEECH_SPEED = 3;

export function voiceRoutes({ file, post, world }: Api) {
  const readRefs = (body: Fields): EntryRef[] =>
    body.records('entry_list').map((ref) => {
      const article = world.entry(ref.requiredText('entry_id'));
      return {
        entry_id: article.id,
        entry_type: article.type,
        channel_id: ref.text('channel_id'),
        play_channel: ref.flag('play_channel'),
      };
    });
  const toFeedEntries = (reader: Reader, list: EntryRef[]) =>
    list.map(({ entry_id, channel_id }) => {
      const article = world.entry(entry_id);
      return {
        ...feedEntry(world, reader, article, world.channels.get(channel_id ?? '')),
        ...(article.combinedArticles.length > 0 && {
          topic_single_doc_cnt: article.combinedArticles.length,
        }),
      };
    });
  const isIn = (list: EntryRef[]) => (ref: EntryRef) =>
    list.some((other) => other.entry_id === ref.entry_id);

  const addToListened = (reader: Reader, body: Fields) => {
    const article = world.entry(body.requiredText('entry_id'));
    const ref = {
      id: world.newId(),
      entry_id: article.id,
      entry_type: article.type,
      channel_id: body.text('channel_id'),
    };
    reader.listened = [ref, ...reader.listened.filter((other) => !isIn([ref])(other))];
  };

  file('/api/tidewick/v1/entry/voice/get', async ({ body, reader }) => {
    // A request for speech counts as listening, even without a call to `voice/report_play`.
    addToListened(reader, body);
    const packets = speechPackets(world.entry(body.requiredText('entry_id')));
    return eventStream(packets, new Random(reader.id), world.modelPace * SPEECH_SPEED);
  });

  post('/api/tidewick/v1/voice/list', ({ reader }) => ({
    entry_list: toFeedEntries(reader, reader.playlist),
  }));

  post('/api/tidewick/v1/voice/save_list', ({ reader, body }) => {
    reader.playlist = readRefs(body);
  });

  post('/api/tidewick/v1/voice/history', ({ reader, body }) => {
    const { items: listened, ...rest } = pageByRank(reader.listened, body, ({ id }) => id);
    return { entry_list: toFeedEntries(reader, listened), total: reader.listened.length, ...rest };
  });

  post('/api/tidewick/v1/voice/report_play', ({ reader, body }) => addToListened(reader, body));

  post('/api/tidewick/v1/voice/history/clear', ({ reader }) => {
    reader.listened = [];
  });

  post('/api/tidewick/v1/voice/history/batch_del', ({ reader, body }) => {
    const isDeleted = isIn(readRefs(body));
    reader.listened = reader.listened.filter((ref) => !isDeleted(ref));
  });

  post('/api/tidewick/v1/voice/article_list', ({ reader, body }) => {
    const limit = body.number('limit', 20);
    if (body.number('voice_list_type') === VoiceListType.SubscriptionList) {
      const ids = body.texts('channel_ids').filter((id) => id !== 'all');
      const channels = ids.length
        ? ids.flatMap((id) => world.channels.get(id) ?? [])
        : subscribedChannels(world, reader);
      const after = body.number('cursor', Infinity);
      const feed = feedOf(world, channels).filter(({ article }) => Number(article.id) < after);
      return {
        entry_list: feed
          .slice(0, limit)
          .map(({ article, channel }) => feedEntry(world, reader, article, channel)),
      };
    }
    const chosen = new Random(world.newId()).sample(world.articles.slice(0, 300), limit);
    return { entry_list: chosen.map((article) => feedEntry(world, reader, article)) };
  });
}
