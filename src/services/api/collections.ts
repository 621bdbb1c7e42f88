import { publicClient } from '@/services/http/clients';

import type {
  AddCollectionRequest,
  CollectionsPage,
  CollectionsRequest,
  CollectionTagsResponse,
  RemoveCollectionRequest,
  TagSearchResponse,
  UpsertTagResponse,
  UpsertTagRequest,
} from './types/collections';

/** Saves an entry as a favourite. If it already is one, this only adds the tags. */
export function addCollection(request: AddCollectionRequest) {
  return publicClient.post('/api/tidewick/v1/collections/add', request);
}

export async function removeCollection(request: RemoveCollectionRequest): Promise<void> {
  await publicClient.post('/api/tidewick/v1/collections/del', request);
}

export async function toggleFavorite({
  entry_id,
  entry_type,
  channel_id = '',
  star,
}: Omit<AddCollectionRequest, 'tag_ids'> & { star: boolean }): Promise<{ code: 0 }> {
  if (star) await addCollection({ entry_id, entry_type, channel_id });
  else await removeCollection({ entry_id, channel_id });
  return { code: 0 };
}

export function listCollections(request: CollectionsRequest = {}) {
  return publicClient.post<CollectionsPage>('/api/tidewick/v1/collections/list', request);
}

export function listCollectionTags(request: Record<string, never> = {}) {
  return publicClient.post<CollectionTagsResponse>(
    '/api/tidewick/v1/collection_tags/list',
    request,
  );
}

export function upsertCollectionTag(request: UpsertTagRequest) {
  return publicClient.post<UpsertTagResponse>('/api/tidewick/v1/collection_tags/upsert', request);
}

export function searchCollectionTags(request: { name: string }) {
  return publicClient.post<TagSearchResponse>('/api/tidewick/v1/collection_tags/search', request);
}

export async function deleteCollectionTag(request: { id: string }): Promise<void> {
  await publicClient.post('/api/tidewick/v1/collection_tags/del', request);
}
