import type { NovelFormDetail } from '@/services/api/types/articles';

import { ORIGIN } from '../origin';
import { hash } from '../random';
import { escapeMarkup } from '../escape';
import { channelOfArticle } from '../world/feeds';
import type { Reader } from '../world/reader';
import type { Article } from '../world/records';
import { descriptionOf, passagesOf, plain } from '../world/text';
import type { World } from '../world/world';
import { channelRecord, infoSource } from './channel';
import { colorOf, coverOf, entryChannel, organizationsOf } from './entry';

const MOST_SOURCES = 12;

export const pageOf = (article: Article) => `${ORIGIN}/articles/${article.id}`;

const isShort = (article: Article) => article.gathered.length === 0 && hash(article.id) % 31 === 0;

/** The articles behind a summary, in the form that the reader lists them in. */
const relatedResources = (article: Article) =>
  article.gathered.slice(0, MOST_SOURCES).map((gathered) => ({
    entry_id: gathered.id,
    entry_type: gathered.type,
    title: gathered.translatedTitle || gathered.title,
    orig_url: pageOf(gathered),
    site: { name: gathered.source?.info_source_name },
  }));

export function novelFormDetail(world: World, reader: Reader, article: Article): NovelFormDetail {
  const channel = channelOfArticle(world, reader, article);
  const topic = world.topics.get(article.topicId);
  const sources = [article, ...article.gathered.slice(0, MOST_SOURCES)];
  const through = article.gathered
    .slice(0, MOST_SOURCES)
    .map((gathered) => ({ gathered, channel: channelOfArticle(world, reader, gathered) }));
  const channels = [...new Set(through.flatMap((one) => one.channel ?? []))];
  const passages = passagesOf(article);
  const description = descriptionOf(article);
  const { story } = article;
  const length = passages.reduce((sum, { heading, text }) => sum + heading.length + text.length, 0);
  const translation = article.translatedTitle
    ? { source_language: 'english', translated_title: article.translatedTitle }
    : {};
  return {
    novel_form: {
      entry_id: article.id,
      entry_type: article.type,
      channel_id: channel?.channel_id,
      ...(channel && { channel: entryChannel(reader, channel) }),
      title: article.title,
      ...translation,
      description,
      abstract: article.abstract,
      viewpoints: article.viewpoints,
      organizations: organizationsOf(article),
      surface_img: coverOf(article),
      orig_url: pageOf(article),
      root_path: article.source?.info_source_root,
      pub_time: article.time,
      play_time: article.playTime,
      content_is_short: isShort(article),
      html: passages.map(({ text }) => `<p>${escapeMarkup(text)}</p>`).join(''),
      related_resource: relatedResources(article),
    },
    topic: topic && {
      topic_id: topic.id,
      name: topic.story.name,
      single_doc_cnt: topic.articles.length,
    },
    enlightenment: {
      enlightenment: story.quote,
      connection_point: reader.interests[0]
        ? `你关注${reader.interests.join('、')}，这件事或许与你有关：${story.hook}。`
        : story.hook,
    },
    has_collected: reader.collected.some(({ entryId }) => entryId === article.id),
    info_sources: [...new Set(sources.flatMap(({ source }) => source ?? []))].map((source) =>
      infoSource(world, source),
    ),
    theme_color: colorOf(article),
    channels: (channel ? [channel] : channels).map((one) => channelRecord(world, reader, one)),
    entry_info_channel_id_map: Object.fromEntries(
      through.map(({ gathered, channel: one }) => [gathered.id, one?.channel_id ?? '']),
    ),
    novel_form_length: {
      resource_content_length: length * 6,
      description_length: plain(description).length,
      smart_outline_length: length,
      novel_form_content_length: plain(article.viewpoints.join('')).length,
    },
    content_display_mode: 0,
    translatable: article.translatedTitle !== '',
    translate_type: article.translatedTitle ? 1 : 0,
    target_language: 'chinese',
    ...translation,
    ...(article.translatedTitle && { translated_description: description }),
  };
}
