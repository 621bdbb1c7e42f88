import { deleteSecureItem, getSecureItem, setSecureItem } from '@/platform/storage/secure-store';
import { publicClient } from '@/services/http/clients';

import type {
  OpStatusResponse,
  OpStatusReport,
  OpStatusRequest,
  OpStatusType,
} from './types/status';

// Reached milestones never change, so they are cached, for all users of the device together. The
// cache only avoids repeated requests, so its errors are ignored.

const getCacheKey = (type: OpStatusType) => `op_status_${type}`;

const writeCache = (type: OpStatusType, value: string) =>
  setSecureItem(getCacheKey(type), value).catch(() => {});

export async function reportOpStatus({ report_type, value }: OpStatusReport): Promise<unknown> {
  const response = await publicClient.post('/api/tidewick/v1/op_status/report', {
    report_type,
    value,
  });
  await writeCache(report_type, value);
  return response;
}

export async function getOpStatus({ report_type }: OpStatusRequest): Promise<OpStatusResponse> {
  const cached = await getSecureItem(getCacheKey(report_type)).catch(() => null);
  if (cached) return { value: cached };
  const response = await publicClient.post<OpStatusResponse>('/api/tidewick/v1/op_status/get', {
    report_type,
  });
  if (response?.value) await writeCache(report_type, response.value);
  return response;
}

export async function clearOpStatusCache(type: OpStatusType): Promise<void> {
  await deleteSecureItem(getCacheKey(type)).catch(() => {});
}
