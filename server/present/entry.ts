import type { EntryChannel } from '@/services/api/types/channels';
import { EntryType } from '@/services/api/types/enums';
import type { FeedEntry } from '@/services/api/types/feed';
import type { TopicRecord } from '@/services/api/types/topics';

import { ORIGIN } from '../origin';
import { themeColor } from '../pictures/color';
import { hash } from '../random';
import { playTimeOf } from '../speech/article-speech';
import { chaptersOf, isShort } from '../world/article-text';
import { paragraphsOf, sizeOf } from '../world/document';
import { channelOfArticle, isFollowed } from '../world/feeds';
import type { Reader } from '../world/reader';
import type { Article, Channel, Topic } from '../world/records';
import { stripHighlights } from '../world/text';
import type { World } from '../world/world';

const MERGED_WEB_SOURCES = 13;

export const coverOf = (article: Article) =>
  article.hasCover ? `${ORIGIN}/pictures/cover/${article.coverSeed}.jpg` : '';
export const colorOf = (article: Article) => themeColor(article.coverSeed);

export const entryChannel = (reader: Reader, channel: Channel): EntryChannel => ({
  channel_id: channel.channel_id,
  name: channel.name,
  surface_url: channel.surface_url,
  surface_theme_color: channel.surface_theme_color,
  has_subscribed: reader.subscriptions.has(channel.channel_id),
});

const isCollected = (reader: Reader, article: Article) =>
  reader.collected.some(({ entryId }) => entryId === article.id);

export const organizationsOf = ({ piece }: Article) => piece?.organizations ?? [];

const CHARACTERS_PER_PDF_PAGE = 450;

/** Documents that are too short to be summarized are sent in full. */
const textFields = (article: Article) =>
  isShort(article)
    ? {
        content: paragraphsOf(chaptersOf(article))
          .map(({ text }) => stripHighlights(text))
          .join(''),
      }
    : { abstract: article.abstract, viewpoint: article.viewpoints };

/** Some covers are sent in `novel_form_surface_url`, because the app must accept both fields. */
const coverFields = (article: Article) =>
  hash(article.id) % 13 === 0
    ? { novel_form_surface_url: coverOf(article) }
    : { surface_url: coverOf(article) };

/**
 * An article as feeds contain it. `channel` defaults to a channel that contains the article, if
 * possible one that the user subscribes to.
 */
export function feedEntry(
  world: World,
  reader: Reader,
  article: Article,
  channel = channelOfArticle(world, reader, article),
): FeedEntry {
  const topic = world.topics.get(article.topicId);
  const { source } = article;
  return {
    entry_id: article.id,
    entry_type: article.type,
    title: article.title,
    ...(article.translatedTitle && {
      translated_title: article.translatedTitle,
      source_language: 'english',
      target_language: 'chinese',
    }),
    ...textFields(article),
    ...coverFields(article),
    // Some theme colours are sent as a plain string.
    theme_color: hash(article.id) % 19 ? colorOf(article) : colorOf(article).low_lightness_rgb,
    pub_time: article.time,
    play_time: playTimeOf(article),
    has_read: reader.readEntryIds.has(article.id),
    has_collected: isCollected(reader, article),
    organizations: organizationsOf(article),
    ...(article.type === EntryType.Pdf && {
      page_num: Math.ceil(sizeOf(chaptersOf(article)) / CHARACTERS_PER_PDF_PAGE),
    }),
    ...(article.piece?.stock && { stock_name: article.piece.stock }),
    ...(topic &&
      hash(article.id) % 3 === 0 && {
        recommend_article: [
          {
            entry_id: topic.id,
            title: topic.story.name,
            topic_single_doc_cnt: topic.articles.length,
          },
        ],
      }),
    ...(article.combinedArticles.length > 0 && {
      recommend_source: MERGED_WEB_SOURCES,
      related_article: article.combinedArticles
        .slice(0, 5)
        .map((sourceArticle) => feedEntry(world, reader, sourceArticle)),
    }),
    ...(channel && { channel: entryChannel(reader, channel) }),
    ...(source && {
      info_source: {
        info_source_id: source.info_source_id,
        info_source_name: source.info_source_name,
        info_source_type: source.info_source_type,
        info_source_profile: source.info_source_profile,
      },
    }),
  };
}

export function topicRecord(world: World, reader: Reader, topic: Topic): TopicRecord {
  const { story, summary, articles } = topic;
  const followed = articles.filter((article) => isFollowed(world, reader, article));
  return {
    topic_id: topic.id,
    name: story.name,
    hook: story.hook,
    abstract: summary.abstract,
    viewpoints: summary.viewpoints.map(stripHighlights),
    surface_url: coverOf(summary),
    theme_color: colorOf(summary),
    last_update_time: summary.time,
    last_summary_time: summary.time,
    single_doc_cnt: articles.length,
    user_subscribe_cnt: followed.length,
    is_new_since_last_view: !reader.seenTopicIds.has(topic.id),
    has_subscribe: reader.topicIds.has(topic.id),
    has_collected: isCollected(reader, summary),
    related_article: [feedEntry(world, reader, summary)],
  };
}
