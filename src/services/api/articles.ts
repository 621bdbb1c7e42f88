import { publicClient, tidewickClient } from '@/services/http/clients';

import type {
  ArticlePosition,
  ArticleRecommendRequest,
  CopyToLibraryRequest,
  EntryDetailResponse,
  EntryRequest,
  GenerateModelsResponse,
  NovelFormDetail,
  NovelFormRequest,
} from './types/articles';
import type { EntryType } from './types/enums';
import type { FeedListPage } from './types/feed';

/** Returns an article with its AI-generated summary and key points. */
export function getNovelForm(request: NovelFormRequest) {
  return publicClient.post<NovelFormDetail>('/api/tidewick/v1/novel_form/get', request);
}

export function getNovelFormLegacy(request: NovelFormRequest) {
  return tidewickClient.post<NovelFormDetail>('/api/novel_form/get', request);
}

export function getEntryDetail(request: EntryRequest) {
  return publicClient.post<EntryDetailResponse>('/api/tidewick/v1/entry_detail/get', request);
}

/** An `EntryRequest` with camel-case names. */
export interface Entry {
  entryId: string;
  entryType: EntryType;
}

const toRequest = ({ entryId, entryType }: Entry): EntryRequest => ({
  entry_id: entryId,
  entry_type: entryType,
});

export function queryResourceInfo(entry: Entry) {
  return getEntryDetail(toRequest(entry));
}

export function getFeedRecommend({
  cursor = '',
  entry_id,
  entry_type,
  scene,
  limit = 3,
}: ArticleRecommendRequest) {
  return publicClient.post<FeedListPage>('/api/novel_form/feed/recommend', {
    cursor,
    entry_id,
    entry_type,
    scene,
    limit,
  });
}

/** Returns the passages of the source page that the outline cites. */
export function getPositionList(request: EntryRequest) {
  return publicClient.post<ArticlePosition[] | null>('/api/tidewick/v1/position/list', request);
}

export function fetchGenerateModelList() {
  return publicClient.post<GenerateModelsResponse>('/api/tidewick/v1/model/list', {});
}

export function copyToPersonalLibrary(request: CopyToLibraryRequest) {
  return tidewickClient.post('/api/readers/resource/copy', request);
}

export function getPersonalMultiResourceItem({ entryId }: Pick<Entry, 'entryId'>) {
  return tidewickClient.post('/api/multi/detail', { multi_id: entryId });
}

export function getGenerate(request: EntryRequest) {
  return tidewickClient.post('/api/novel_form/generate', request);
}

export function reportHistory(entry: Entry) {
  return tidewickClient.post('/api/hasRead/report_open', toRequest(entry));
}
