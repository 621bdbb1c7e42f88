import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';

import { CustomBriefGenerateStatus as Status } from '@/services/api/types/custom-brief';
import { refresh } from '@/services/query/cache-patches';
import { useCustomBriefPolling } from '@/services/query/custom-brief';
import { queryKeys } from '@/services/query/keys';

interface CompletionCallbacks {
  onCompleted: (briefId: string) => void;
  onFailed: (briefId: string) => void;
}

/** Polls a brief that is being generated and calls `onCompleted` or `onFailed` once. */
export function useCustomBriefCompletion(
  briefId: string | undefined,
  { onCompleted, onFailed }: CompletionCallbacks,
  modelName = '',
) {
  const client = useQueryClient();
  const { data } = useCustomBriefPolling(briefId, { modelName });
  const status = data?.generate_status;

  const handleStatus = useEffectEvent((id: string) => {
    const { entry, list, detail } = queryKeys.customBrief;
    if (status === Status.Completed) {
      refresh(client, entry(), list(), detail(id, modelName));
      onCompleted(id);
    } else if (status === Status.Failed) {
      refresh(client, entry());
      onFailed(id);
    }
  });
  useEffect(() => {
    if (briefId) handleStatus(briefId);
  }, [briefId, modelName, status]);

  return {
    progress: data?.progress ?? 0,
    stage: data?.stage,
    expectedMinutes: data?.expected_minutes,
    status,
  };
}
