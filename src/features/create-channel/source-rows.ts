import type { InfoSource } from '@/services/api/types/channels';
import type { InfoSourceSearchPage } from '@/services/api/types/search';

const GROUPS = [
  ['wechat', '公众号'],
  ['rss', 'RSS'],
] as const;

export type SourceGroup = (typeof GROUPS)[number][0];

export type SourceRowItem =
  | { kind: 'source'; key: string; source: InfoSource }
  | { kind: 'title'; key: string; title: string }
  | { kind: 'more'; key: string; group: SourceGroup };

const INITIAL_ROWS = 4;
export const ROWS_PER_EXPANSION = 10;

export const sourceRow = (source: InfoSource): SourceRowItem => ({
  kind: 'source',
  key: source.info_source_id,
  source,
});

/** The search results, grouped by kind. Shows `INITIAL_ROWS` of each, plus its `extraRows`. */
export function searchRows(
  found: InfoSourceSearchPage['info_sources_group'],
  extraRows: Partial<Record<SourceGroup, number>>,
): SourceRowItem[] {
  return GROUPS.flatMap(([group, name]): SourceRowItem[] => {
    const sources = found?.[group]?.info_sources ?? [];
    if (sources.length === 0) return [];
    const shown = INITIAL_ROWS + (extraRows[group] ?? 0);
    return [
      { kind: 'title', key: `title_${group}`, title: `${name} (${sources.length})` },
      ...sources.slice(0, shown).map(sourceRow),
      ...(shown < sources.length ? [{ kind: 'more', key: `more_${group}`, group } as const] : []),
    ];
  });
}
