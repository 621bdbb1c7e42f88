import { deleteSecureItem, getSecureItem, setSecureItem } from '@/platform/storage/secure-store';
import { publicClient } from '@/services/http/clients';

import type {
  OpStatusResponse,
  OpStatusReport,
  OpStatusRequest,
  OpStatusType,
} from './types/status';

// Reached milestones are stored on the device, because they never change. This cache only saves a
// request, so its errors are ignored.

const copyKey = (type: OpStatusType) => `op_status_${type}`;

const writeCopy = (type: OpStatusType, value: string) =>
  setSecureItem(copyKey(type), value).catch(() => {});

export async function reportOpStatus({ report_type, value }: OpStatusReport): Promise<unknown> {
  const answer = await publicClient.post('/api/tidewick/v1/op_status/report', {
    report_type,
    value,
  });
  await writeCopy(report_type, value);
  return answer;
}

export async function getOpStatus({ report_type }: OpStatusRequest): Promise<OpStatusResponse> {
  const copy = await getSecureItem(copyKey(report_type)).catch(() => null);
  if (copy) return { value: copy };
  const answer = await publicClient.post<OpStatusResponse>('/api/tidewick/v1/op_status/get', {
    report_type,
  });
  if (answer?.value) await writeCopy(report_type, answer.value);
  return answer;
}

export async function clearOpStatusCache(type: OpStatusType): Promise<void> {
  await deleteSecureItem(copyKey(type)).catch(() => {});
}
