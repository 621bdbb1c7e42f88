import { publicClient } from '@/services/http/clients';

import type {
  VoiceArticlesRequest,
  VoiceEntries,
  VoiceHistoryPage,
  VoiceHistoryRequest,
  VoiceListResponse,
} from './types/voice';

/** Returns the listening playlist that is saved on the server. */
export function getVoiceList() {
  return publicClient.post<VoiceListResponse>('/api/tidewick/v1/voice/list', {});
}

/** Replaces the saved playlist; an empty list clears it. */
export function saveVoiceList(request: VoiceEntries) {
  return publicClient.post('/api/tidewick/v1/voice/save_list', request);
}

/** Returns articles that can be added to the playlist. */
export function getVoiceArticleList(request: VoiceArticlesRequest) {
  return publicClient.post<VoiceListResponse>('/api/tidewick/v1/voice/article_list', request);
}

export function getVoicePlayHistory(request: VoiceHistoryRequest = {}) {
  return publicClient.post<VoiceHistoryPage>('/api/tidewick/v1/voice/history', request);
}

export function clearVoicePlayHistory() {
  return publicClient.post('/api/tidewick/v1/voice/history/clear', {});
}

export function batchDeleteVoicePlayHistory(request: VoiceEntries) {
  return publicClient.post('/api/tidewick/v1/voice/history/batch_del', request);
}

export function reportVoicePlay(report: Record<string, unknown>) {
  return publicClient.post('/api/tidewick/v1/voice/report_play', report);
}
