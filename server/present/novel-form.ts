import { ContentDisplayMode, type NovelFormDetail } from '@/services/api/types/articles';
import { EntryType } from '@/services/api/types/enums';

import { inspirationOf } from '../generated/inspiration';
import { keyPointsOf } from '../generated/key-points';
import { outlineOf } from '../generated/outline';
import { ORIGIN } from '../origin';
import { authorOf } from '../pages/article';
import { textHtml } from '../pages/text';
import { hash } from '../random';
import { playTimeOf } from '../speech/article-speech';
import { chaptersOf, isShort, summaryPoints } from '../world/article-text';
import { paragraphsOf, sizeOf } from '../world/document';
import { channelOfArticle } from '../world/feeds';
import type { Reader } from '../world/reader';
import type { Article } from '../world/records';
import { stripHighlights } from '../world/text';
import type { World } from '../world/world';

import { channelRecord, infoSource } from './channel';
import { colorOf, coverOf, entryChannel, organizationsOf } from './entry';

const MAX_LISTED_SOURCES = 12;

export const pageUrlOf = ({ id, type }: Article) =>
  type === EntryType.Pdf ? `${ORIGIN}/papers/${id}.pdf` : `${ORIGIN}/articles/${id}`;

/** The source articles that the app lists for a multi-source article. */
export const listedSources = ({ combinedArticles }: Article) =>
  combinedArticles.slice(0, MAX_LISTED_SOURCES);

const relatedResources = (article: Article) =>
  listedSources(article).map((sourceArticle) => ({
    entry_id: sourceArticle.id,
    entry_type: sourceArticle.type,
    title: sourceArticle.translatedTitle || sourceArticle.title,
    orig_url: pageUrlOf(sourceArticle),
    resource_entry_id: sourceArticle.id,
    site: { name: sourceArticle.source?.info_source_name },
    author: { name: authorOf(sourceArticle) },
  }));

/** For some articles, the app shows the text rewritten in another style instead of key points. */
function rewriteFields(article: Article) {
  const form = article.feature?.rewritten;
  if (!form) return { content_display_mode: ContentDisplayMode.Default };
  const style_rewrite_content = paragraphsOf(chaptersOf(article))
    .map(({ text }) => stripHighlights(text))
    .join('\n\n');
  return form === 'text'
    ? { content_display_mode: ContentDisplayMode.StyleRewriteContent, style_rewrite_content }
    : {
        content_display_mode: ContentDisplayMode.StyleRewriteContentWithHtml,
        style_rewrite_content,
        style_rewrite_html_url: pageUrlOf(article),
      };
}

export function novelFormDetail(world: World, reader: Reader, article: Article): NovelFormDetail {
  const channel = channelOfArticle(world, reader, article);
  const topic = world.topics.get(article.topicId);
  const sources = [article, ...listedSources(article)];
  const sourceChannels = listedSources(article).map((sourceArticle) => ({
    sourceArticle,
    channel: channelOfArticle(world, reader, sourceArticle),
  }));
  const channels = [...new Set(sourceChannels.flatMap((source) => source.channel ?? []))];
  const chapters = chaptersOf(article);
  const length = sizeOf(chapters);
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
      description: article.abstract,
      abstract: article.abstract,
      viewpoints: summaryPoints(article),
      organizations: organizationsOf(article),
      surface_img: coverOf(article),
      orig_url: pageUrlOf(article),
      root_path: article.source?.info_source_root,
      pub_time: article.time,
      play_time: playTimeOf(article),
      content_is_short: isShort(article),
      html: textHtml(chapters),
      ...(article.type === EntryType.Multi && {
        bind_entry_id: article.id,
        bind_entry_type: article.type,
      }),
      related_resource: relatedResources(article),
    },
    topic: topic && {
      topic_id: topic.id,
      name: topic.story.name,
      single_doc_cnt: topic.articles.length,
    },
    // Only some articles have a stored inspiration. For the others, the user can request one.
    ...(hash(article.id) % 3 === 0 && { enlightenment: inspirationOf(article) }),
    has_collected: reader.collected.some(({ entryId }) => entryId === article.id),
    info_sources: [...new Set(sources.flatMap(({ source }) => source ?? []))].map((source) =>
      infoSource(world, source),
    ),
    theme_color: colorOf(article),
    channels: (channel ? [channel] : channels).map((listed) =>
      channelRecord(world, reader, listed),
    ),
    entry_info_channel_id_map: Object.fromEntries(
      sourceChannels.map(({ sourceArticle, channel: sourceChannel }) => [
        sourceArticle.id,
        sourceChannel?.channel_id ?? '',
      ]),
    ),
    novel_form_length: {
      resource_content_length: length,
      description_length: stripHighlights(article.abstract).length,
      smart_outline_length: stripHighlights(keyPointsOf(article)).length,
      novel_form_content_length: outlineOf(article).reduce(
        (sum, node) => sum + node.content.length,
        0,
      ),
    },
    ...rewriteFields(article),
    translatable: article.translatedTitle !== '',
    translate_type: article.translatedTitle ? 1 : 0,
    target_language: 'chinese',
    ...translation,
    ...(article.translatedTitle && { translated_description: article.abstract }),
  };
}
