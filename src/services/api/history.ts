import { publicClient } from '@/services/http/clients';

import type { EntryRef } from './types/common';
import type {
  BehaviorReport,
  ReadingHistoryItem,
  ReadingHistoryPage,
  ReadingHistoryRequest,
  ReadReport,
} from './types/history';

export function getReadingHistoryList(request: ReadingHistoryRequest) {
  return publicClient.post<ReadingHistoryPage>('/api/tidewick/v1/reading/history/list', request);
}

export function deleteReadingHistory() {
  return publicClient.post('/api/tidewick/v1/reading/history/clear', {});
}

export function deleteReadingHistoryItem({ id }: Pick<ReadingHistoryItem, 'id'>) {
  return publicClient.post('/api/tidewick/v1/reading/history/delete', { id });
}

export function reportArticleRead(report: ReadReport) {
  return publicClient.post('/api/tidewick/v1/reading/report_read', report);
}

export function reportArticle(entry: EntryRef) {
  return publicClient.post('/api/tidewick/v1/reading/report', entry);
}

export function reportUserBehavior(report: BehaviorReport) {
  return publicClient.post('/api/tidewick/v1/behavior/report', report);
}
