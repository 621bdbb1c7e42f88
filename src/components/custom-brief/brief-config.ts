import {
  CustomBriefDepth as Depth,
  CustomBriefScope as Scope,
  CustomBriefTimeRange as Range,
  type CustomBriefConfig,
} from '@/services/api/types/custom-brief';

export const TIME_RANGE_ORDER = [Range.Today, Range.Last24Hours, Range.Last3Days] as const;

export const TIME_RANGE_LABEL: Record<Range, string> = {
  [Range.Today]: '当日最新',
  [Range.Last24Hours]: '24 小时内',
  [Range.Last3Days]: '3 天',
};

export const DEPTH_ORDER = [Depth.TitleOnly, Depth.Brief, Depth.Deep] as const;

export const DEPTH_LABEL: Record<Depth, string> = {
  [Depth.TitleOnly]: '仅标题',
  [Depth.Brief]: '简短',
  [Depth.Deep]: '深度解析',
};

export const DEPTH_DESC: Record<Depth, string> = {
  [Depth.TitleOnly]: '包含该时间范围内更新的所有文章，适合快速扫一遍。',
  [Depth.Brief]: '精选文章，每篇一句话首句加一段说明。',
  [Depth.Deep]: '精选文章，带摘要与要点，按主题翻卡阅读。',
};

/** Maximum number of articles in a brief. */
export const DEPTH_LIMIT: Record<Depth, number> = {
  [Depth.TitleOnly]: 500,
  [Depth.Brief]: 60,
  [Depth.Deep]: 60,
};

export const defaultConfig = (): CustomBriefConfig => ({
  scope: Scope.AllChannel,
  time_range: Range.Last24Hours,
  depth: Depth.Brief,
  include_subscribed_topics: true,
  filter_ad: true,
});

/** Fills in the fields that a saved configuration lacks, and always turns the ad filter on. */
export function normalizeConfig(config: Partial<CustomBriefConfig>): CustomBriefConfig {
  return {
    ...defaultConfig(),
    ...config,
    group_ids: config.group_ids ?? [],
    channel_ids: config.channel_ids ?? [],
    include_keywords: config.include_keywords ?? [],
    exclude_keywords: config.exclude_keywords ?? [],
    include_subscribed_topics: config.include_subscribed_topics ?? true,
    filter_ad: true,
  };
}

function scopeText({ scope, group_ids, channel_ids }: CustomBriefConfig): string {
  if (scope === Scope.ByGroup) return `分组 ${group_ids?.length ?? 0} 个`;
  if (scope === Scope.ByChannel) return `指定频道 ${channel_ids?.length ?? 0} 个`;
  return '全部频道';
}

/** For example "全部频道 · 24 小时内 · 简短". */
export const configSummary = (config: CustomBriefConfig): string =>
  [scopeText(config), TIME_RANGE_LABEL[config.time_range], DEPTH_LABEL[config.depth]].join(' · ');

/** For example "精选 60 篇". `count` is the number of matching articles. */
export function depthNote(depth: Depth, count?: number): string {
  const limit = DEPTH_LIMIT[depth];
  if (depth === Depth.TitleOnly) {
    return count === undefined ? `上限 ${limit} 篇` : `全部 ${count} 篇`;
  }
  return count === undefined ? `精选 ${limit} 篇内` : `精选 ${Math.min(limit, count)} 篇`;
}
