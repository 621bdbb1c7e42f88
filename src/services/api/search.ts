import { publicClient } from '@/services/http/clients';
import { hasValidToken } from '@/services/http/token-store';

import {
  QueryType,
  type InfoSourceSearchPage,
  type InfoSourceSearchRequest,
  type LinkParseRequest,
  type LinkParseStatus,
  type SearchRequest,
  type SearchResultPage,
} from './types/search';

/** Guests can search, too: `skipAuth` keeps a login-required response from opening the login. */
const getGuestOptions = () => ({ skipAuth: !hasValidToken() });

export function search({
  query,
  page = 1,
  page_size = 20,
  query_type = QueryType.All,
  sort_type,
}: SearchRequest) {
  return publicClient.post<SearchResultPage>(
    '/api/tidewick/v1/search',
    { query, page, page_size, query_type, sort_type },
    getGuestOptions(),
  );
}

/** Checks if a text is a link that can become a channel, and if the server has processed it. */
export function parseSearchStatus(request: LinkParseRequest) {
  return publicClient.post<LinkParseStatus>(
    '/api/tidewick/v1/subscription_channel/parse_status',
    request,
    getGuestOptions(),
  );
}

export function searchInfoSource({
  category,
  query = '',
  limit = 30,
  cursor = '',
}: InfoSourceSearchRequest) {
  return publicClient.post<InfoSourceSearchPage>(
    '/api/tidewick/v1/info_source/search',
    { category, query, limit, cursor },
    getGuestOptions(),
  );
}
