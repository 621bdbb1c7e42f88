import type {
  ArticlePosition,
  NovelFormDetail,
  RelatedResource,
} from '@/services/api/types/articles';
import { EntryType } from '@/services/api/types/enums';

import { canOpenOriginal } from './original-rules';

/** An original page in which passages can be located. */
export interface WebLocateSource {
  entryId: string;
  entryType: EntryType;
  url: string;
  title: string;
  /** Name of the source's channel, information source, site or author. */
  sourceName: string;
  /** Number of passage groups that an outline point cites. 0 in the list of all sources. */
  groupCount: number;
  preview: string;
  positions: ArticlePosition[];
}

/** The names of channels and information sources. */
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
    const providerId = candidate && entryInfoChannelIdMap[candidate];
    if (!providerId) continue;
    const name =
      channels.find((channel) => channel.channel_id === providerId)?.name ||
      infoSources.find((source) => source.info_source_id === providerId)?.info_source_name;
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

/**
 * The sources that an outline point cites, without those that can't be opened. `positionMap`
 * contains the cited passages by source id.
 */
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

/** All sources of a multi-source article that can be opened. */
export function pickAllWebLocateSources(
  relatedResources: unknown,
  context: SourceNameContext,
): WebLocateSource[] {
  return toResources(relatedResources).flatMap((resource) => {
    const id = resource.entry_id || resource.resource_entry_id || '';
    return toSource(resource, id, id, context) ?? [];
  });
}
