import { useEffect, useRef } from 'react';

import { calTidewickDaily } from '@/services/api/daily';
import { type TidewickDaily, TidewickDailyGenerateStatus } from '@/services/api/types/daily';

/**
 * For testing: generates an unfinished briefing with the selected AI model, once per briefing and
 * model.
 */
export function useModelGeneration(dailyId: string, modelName: string, daily?: TidewickDaily) {
  const requestedKeys = useRef(new Set<string>());
  useEffect(() => {
    const isWanted =
      modelName &&
      dailyId &&
      daily?.upper_time &&
      daily.generate_status !== TidewickDailyGenerateStatus.Completed;
    const key = `${dailyId}:${modelName}`;
    if (!isWanted || requestedKeys.current.has(key)) return;
    requestedKeys.current.add(key);
    calTidewickDaily({ upper_time: daily.upper_time, model_name: modelName }).catch((error) => {
      console.warn('[daily] 指定模型生成触发失败:', error);
      requestedKeys.current.delete(key);
    });
  }, [dailyId, modelName, daily]);
}
