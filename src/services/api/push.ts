import { publicClient } from '@/services/http/clients';

import type { BindDeviceRequest } from './types/push';

export function bindDevice(request: BindDeviceRequest) {
  return publicClient.post('/api/tidewick/v1/jiguang/bind_device', request);
}
