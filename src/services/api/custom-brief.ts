import { publicClient } from '@/services/http/clients';

import type {
  CustomBriefResponse,
  CustomBriefEntry,
  CustomBriefListRequest,
  CustomBriefPage,
  CustomBriefPollResult,
  CustomBriefRequest,
  EstimateBriefResponse,
  EstimateBriefRequest,
  GenerateBriefResponse,
  GenerateBriefRequest,
} from './types/custom-brief';

export function customBriefEntry() {
  return publicClient.post<CustomBriefEntry>('/api/tidewick/v1/custom_brief/entry', {});
}

export function estimateCustomBrief({ config }: EstimateBriefRequest) {
  return publicClient.post<EstimateBriefResponse>('/api/tidewick/v1/custom_brief/estimate', {
    config,
  });
}

export function generateCustomBrief({
  config,
  save_config,
  source,
  model_name,
}: GenerateBriefRequest) {
  return publicClient.post<GenerateBriefResponse>('/api/tidewick/v1/custom_brief/generate', {
    config,
    save_config,
    source,
    model_name: model_name || undefined,
  });
}

export function getCustomBrief({ brief_id, model_name }: CustomBriefRequest) {
  return publicClient.post<CustomBriefResponse>('/api/tidewick/v1/custom_brief/get', {
    brief_id,
    model_name: model_name || undefined,
  });
}

export function listCustomBrief({ cursor, limit = 20 }: CustomBriefListRequest) {
  return publicClient.post<CustomBriefPage>('/api/tidewick/v1/custom_brief/list', {
    cursor,
    limit,
  });
}

export function customBriefPolling({ brief_id, model_name }: CustomBriefRequest) {
  return publicClient.post<CustomBriefPollResult>('/api/tidewick/v1/custom_brief/polling', {
    brief_id,
    model_name: model_name || undefined,
  });
}
