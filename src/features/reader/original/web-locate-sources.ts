import type {
  ArticlePosition,
  NovelFormDetail,
  RelatedResource,
} from '@/services/api/types/articles';
import { EntryType } from '@/services/api/types/enums';

import { canOpenOriginal } from './original-rules';

/** One original page in which a passage can be looked for. */
export interface WebLocateSource {
  entryId: string;
  entryType: EntryType;
  url: string;
  title: string;
  /** The channel or the information source that it came through. */
  sourceName: string;
  /** How many groups of passages an outline point cites in it; 0 in the list of all sources. */
  groupCount: number;
  preview: string;
  positions: ArticlePosition[];
}

/** What names a source. */
export interface SourceNameContext {
  entryInfoChannelIdMap?: NovelFormDetail['entry_info_channel_id_map'];
  channels?: { channel_id?: string; name?: string }[];
  infoSources?: { info_source_id?: string; info_source_name?: string }[];
}

export function resolveSourceName(
  resource: RelatedResource,
  id: string,
  { entryInfoChannelIdMap = {}, channels = [], infoSources = [] }: SourceNameContext,
): string {
  for (const candidate of [resource.entry_id, id, resource.resource_entry_id]) {
    const through = candidate && entryInfoChannelIdMap[candidate];
    if (!through) continue;
    const name =
      channels.find((channel) => channel.channel_id === through)?.name ||
      infoSources.find((source) => source.info_source_id === through)?.info_source_name;
    if (name) return name;
  }
  return resource.site?.name || resource.author?.name || '';
}

export const urlOf = ({ orig_url, url }: RelatedResource) => (orig_url || url || '').trim();

function toSource(
  resource: RelatedResource,
  entryId: string,
  nameId: string,
  context: SourceNameContext,
): WebLocateSource | undefined {
  const url = urlOf(resource);
  if (!canOpenOriginal(resource.entry_type, url)) return;
  return {
    entryId,
    entryType: resource.entry_type || EntryType.Web,
    url,
    title: resource.title || '',
    sourceName: resolveSourceName(resource, nameId, context),
    groupCount: 0,
    preview: '',
    positions: [],
  };
}

const toResources = (resources: unknown): RelatedResource[] =>
  Array.isArray(resources) ? resources : [];

/** The originals that an outline point cites, given its passages by source. */
export function pickWebLocateSources(
  positionMap: unknown,
  relatedResources: unknown,
  context: SourceNameContext,
): WebLocateSource[] {
  if (!positionMap || typeof positionMap !== 'object' || Array.isArray(positionMap)) return [];
  const resources = toResources(relatedResources);
  return Object.entries(positionMap).flatMap(([key, groups]: [string, unknown]) => {
    if (!Array.isArray(groups) || groups.length === 0) return [];
    const resource =
      resources.find(({ resource_entry_id }) => resource_entry_id === key) ??
      resources.find(({ entry_id }) => entry_id === key);
    const source = resource && toSource(resource, resource.entry_id || key, key, context);
    if (!source) return [];
    const firstGroup: ArticlePosition[] = Array.isArray(groups[0]) ? groups[0] : groups;
    return {
      ...source,
      groupCount: groups.length,
      preview: firstGroup
        .map((position) => position?.translated_content || position?.content || '')
        .join(''),
      positions: groups.flat(Infinity) as ArticlePosition[],
    };
  });
}

/** Every original of a gathered article. */
export function pickAllWebLocateSources(
  relatedResources: unknown,
  context: SourceNameContext,
): WebLocateSource[] {
  return toResources(relatedResources).flatMap((resource) => {
    const id = resource.entry_id || resource.resource_entry_id || '';
    return toSource(resource, id, id, context) ?? [];
  });
}
