import type { SubscriptionChannel } from '@/services/api/types/channels';
import { cutText } from '@/ui/characters';
import { formatNumber } from '@/ui/format/number';

import { countConditions, type FilterGroup } from './filter-groups';

/**
 * A part of the sentence about a channel's filter: the quoted rule, the keyword inside it, the
 * number of conditions, or plain text (no role).
 */
export interface SentencePiece {
  text: string;
  role?: 'rule' | 'keyword' | 'count';
}

const LONGEST_KEYWORD = 12;
const FIELDS: Record<string, string> = { title: '标题', content: '正文' };

type ChannelCounts = Pick<SubscriptionChannel, 'pre_filter_last_7_count' | 'last_7_article_count'>;

/** Describes the filter and its results of the last seven days. Empty if there is no filter. */
export function filterSentence(
  groups: readonly FilterGroup[],
  channel: ChannelCounts = {},
): SentencePiece[] {
  const lead = groups[0]?.conditions[0];
  if (!lead) return [];
  const count = countConditions(groups);
  const keyword = lead.value.trim();
  const rule: SentencePiece[] = [
    {
      text: `「${FIELDS[lead.field] ?? '内容'}${lead.operator === 'exclude' ? '不含' : '含'} `,
      role: 'rule',
    },
    {
      text: keyword.length > LONGEST_KEYWORD ? `${cutText(keyword, LONGEST_KEYWORD)}…` : keyword,
      role: 'keyword',
    },
    { text: '」', role: 'rule' },
  ];
  if (count > 1) rule.push({ text: `等 ${count} 个筛选条件`, role: 'count' });

  const before = channel.pre_filter_last_7_count ?? -1;
  const after = channel.last_7_article_count ?? -1;
  if (before < 0 || after < 0 || before < after) {
    return [{ text: count > 1 ? '已设置' : '已设置筛选条件' }, ...rule];
  }
  if (before === 0) return [{ text: '近 7 天信源没有更新' }];
  const [total, matching] = [formatNumber(before), formatNumber(after)];
  let result = `，近 7 天从 ${total} 条更新中筛出 ${matching} 篇`;
  if (before === after) result = `，近 7 天 ${total} 条更新全部符合`;
  else if (after === 0) result = `，近 7 天 ${total} 条更新筛出 0 篇`;
  return [{ text: '根据' }, ...rule, { text: result }];
}

/** For a channel without a filter: its number of new articles in the last seven days. */
export function updateSentence(channel: ChannelCounts = {}): SentencePiece[] {
  const count = channel.last_7_article_count ?? -1;
  if (count < 0) return [];
  return [{ text: count === 0 ? '近 7 天暂无更新' : `近 7 天更新 ${formatNumber(count)} 篇` }];
}
