import type { CustomBriefItem } from '@/services/api/types/custom-brief';
import { EntryType } from '@/services/api/types/enums';
import { formatTimeAgo } from '@/ui/format/time';

/** Whether the item is a topic, or an article generated from several sources. */
export const isTopicItem = ({ entry_type }: CustomBriefItem): boolean =>
  entry_type === EntryType.Multi || entry_type === EntryType.Topic;

export const stripHighlightTags = (text?: string | null): string =>
  (text ?? '').replace(/<\/?hl>/g, '').trim();

/** The text below the title of an item's card. */
export const descriptionOf = ({ summary, abstract }: CustomBriefItem): string =>
  stripHighlightTags(summary) || stripHighlightTags(abstract);

/** Source and age of an item: "AI 晨读 · 3 小时前". */
export function itemSourceText(item: CustomBriefItem, { hidesTopic = false } = {}): string {
  const { topic_name, article_count, channel_name, pub_time, is_filler } = item;
  const origin = isTopicItem(item)
    ? [!hidesTopic && (topic_name || '专题'), article_count && `${article_count} 篇`]
    : [channel_name];
  return [...origin, pub_time && formatTimeAgo(pub_time), is_filler === true && '相关推荐']
    .filter(Boolean)
    .join(' · ');
}
