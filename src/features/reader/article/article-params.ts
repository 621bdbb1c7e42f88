import { EntryType, ParamsSource } from '@/services/api/types/enums';

type RouteParams = Partial<
  Record<'entryId' | 'entryType' | 'channelId' | 'multiId' | 'source', string>
>;

export interface ArticleParams {
  entryId: string;
  entryType: EntryType;
  channelId?: string;
  /**
   * The id with which the article is loaded and reported to analytics: `multiId` for a multi-source
   * article that has one, otherwise `entryId`.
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
