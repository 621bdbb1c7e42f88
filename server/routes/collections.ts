import type { Api, Call } from '../api';
import { badField, notFound, ServerError } from '../errors';
import { stripHighlights, containsWord } from '../world/text';

const MAX_TAGS = 100;

export function collectionRoutes({ post, world }: Api) {
  const ownerOf = ({ account }: Call) => world.reader(account.uid);
  const tagRecord = ({ id, name }: { id: number; name: string }) => ({
    tag_id: id,
    tag_name: name,
  });

  post('/api/tidewick/v1/collections/add', (call) => {
    const reader = ownerOf(call);
    const { body } = call;
    const { id: entryId } = world.entry(body.requiredText('entry_id'));
    const tagIds = body.ids('tag_ids').map(Number);
    if (tagIds.some((id) => !reader.tags.some((tag) => tag.id === id))) throw notFound('标签');
    const old = reader.collected.find((favourite) => favourite.entryId === entryId);
    if (old) {
      old.tagIds = [...new Set([...old.tagIds, ...tagIds])];
      return;
    }
    const channelId = body.text('channel_id');
    const time = world.seconds();
    reader.collected.unshift({ id: world.newId(), entryId, channelId, tagIds, time });
  });

  post('/api/tidewick/v1/collections/del', (call) => {
    const reader = ownerOf(call);
    const id = call.body.requiredText('entry_id');
    reader.collected = reader.collected.filter(({ entryId }) => entryId !== id);
  });

  post('/api/tidewick/v1/collections/list', ({ reader, body }) => {
    const query = body.text('query').trim().toLowerCase();
    const tagIds = body.ids('tag_ids').map(Number);
    const found = reader.collected
      .map((collected) => ({ collected, article: world.entry(collected.entryId) }))
      .filter(
        ({ collected, article }) =>
          tagIds.every((id) => collected.tagIds.includes(id)) && containsWord(article, query),
      );
    const start = body.number('offset');
    const end = start + body.number('limit', 20);
    return {
      items: found.slice(start, end).map(({ collected, article }) => ({
        id: collected.id,
        entry_id: article.id,
        entry_type: article.type,
        channel_id: collected.channelId,
        channel_name: world.channels.get(collected.channelId)?.name,
        title: article.translatedTitle || article.title,
        content: stripHighlights(article.abstract),
        tags: reader.tags.filter(({ id }) => collected.tagIds.includes(id)).map(tagRecord),
        create_time: collected.time,
        update_time: collected.time,
      })),
      total: found.length,
      has_more: end < found.length,
    };
  });

  post('/api/tidewick/v1/collection_tags/list', ({ reader }) => ({
    tags: reader.tags.map(({ id, name, time }, index) => ({
      id,
      name,
      collection_count: reader.collected.filter(({ tagIds }) => tagIds.includes(id)).length,
      rank: index,
      create_time: time,
      update_time: time,
    })),
  }));

  post('/api/tidewick/v1/collection_tags/upsert', (call) => {
    const reader = ownerOf(call);
    const name = call.body.requiredText('name').trim();
    const id = call.body.number('id');
    if (!name) throw badField('标签名称不能为空');
    if (reader.tags.some((tag) => tag.name === name && tag.id !== id)) {
      throw new ServerError(100302, '该标签已存在');
    }
    if (id) {
      const tag = reader.tags.find((candidate) => candidate.id === id);
      if (!tag) throw notFound('标签');
      tag.name = name;
      return { tag_id: id };
    }
    if (reader.tags.length >= MAX_TAGS) throw new ServerError(100303, '标签数量已达上限');
    const tag = { id: Number(world.newId()), name, time: world.seconds() };
    reader.tags.unshift(tag);
    return { tag_id: tag.id };
  });

  post('/api/tidewick/v1/collection_tags/search', ({ reader, body }) => {
    const name = body.text('name').trim();
    return { tags: reader.tags.filter((tag) => tag.name.includes(name)).map(tagRecord) };
  });

  post('/api/tidewick/v1/collection_tags/del', (call) => {
    const reader = ownerOf(call);
    const id = call.body.number('id');
    if (!reader.tags.some((tag) => tag.id === id)) throw notFound('标签');
    reader.tags = reader.tags.filter((tag) => tag.id !== id);
    for (const favourite of reader.collected)
      favourite.tagIds = favourite.tagIds.filter((tagId) => tagId !== id);
  });
}
