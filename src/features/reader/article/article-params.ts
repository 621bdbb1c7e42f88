import { EntryType, ParamsSource } from '@/services/api/types/enums';

type RouteParams = Partial<
  Record<'entryId' | 'entryType' | 'channelId' | 'multiId' | 'source', string>
>;

export interface ArticleParams {
  entryId: string;
  entryType: EntryType;
  channelId?: string;
  /**
   * The article's id in requests and analytics: `multiId` for multi-source articles, or `entryId`.
   */
  entityId: string;
  /** The screen that opened the article. */
  source: ParamsSource;
}

export function readArticleParams(route: RouteParams): ArticleParams {
  const { entryId = '', channelId, multiId } = route;
  const entryType = Number(route.entryType) || EntryType.Web;
  return {
    entryId,
    entryType,
    channelId,
    entityId: (entryType === EntryType.Multi && multiId) || entryId,
    source: Number(route.source) || ParamsSource.Subscription,
  };
}
