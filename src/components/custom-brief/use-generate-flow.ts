import { useGenModelStore } from '@/components/gen-model/gen-model-store';
import {
  CustomBriefGenerateResult as Result,
  type CustomBriefConfig,
} from '@/services/api/types/custom-brief';
import { getUserMessage } from '@/services/http/errors';
import { useGenerateCustomBrief } from '@/services/query/custom-brief';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import type { BriefSource } from './brief-sheets';

interface GenerateCallbacks {
  onAccepted: (briefId: string) => void;
  /** No article matches the configuration. */
  onEmpty: (config: CustomBriefConfig) => void;
  /** Another brief of this user is already being generated. */
  onAlreadyRunning: (briefId: string) => void;
  onClose: () => void;
}

const FAILED = '生成失败，请稍后再试';
/** A result code that the enum doesn't name: the sheets close without a message. */
const CLOSE = 3;

/** `run` requests a custom brief. It does nothing while another request is running. */
export function useCustomBriefGenerateFlow() {
  const { isLoggedIn } = useAuth();
  const requireLogin = useRequireLogin();
  const { capture } = useAnalytics();
  const { mutateAsync: generate } = useGenerateCustomBrief();
  const task = useScreenTask();

  const run = (
    config: CustomBriefConfig,
    saveConfig: boolean,
    source: BriefSource,
    { onAccepted, onEmpty, onAlreadyRunning, onClose }: GenerateCallbacks,
  ) => {
    // After the login the user has to tap the button again.
    if (!isLoggedIn) return requireLogin(() => {});
    task.run(async (isUnmounted) => {
      const model_name = useGenModelStore.getState().modelName;
      const request = { config, save_config: saveConfig, source, model_name };
      const response = await generate(request).catch((error: unknown) => {
        toastFailure(error, getUserMessage(error) ?? FAILED);
      });
      if (!response) return;
      const { result, brief_id } = response;
      const { scope, time_range, depth } = config;
      capture('custom_brief_generate', { result, scope, time_range, depth, source });
      if (isUnmounted()) return;
      if (result === Result.Accepted) {
        if (brief_id) onAccepted(brief_id);
      } else if (result === Result.EmptyResult) {
        onEmpty(config);
      } else if ((result as number) === CLOSE) {
        onClose();
      } else if (result !== Result.AlreadyRunning) {
        toast.text(FAILED);
      } else if (brief_id) {
        onAlreadyRunning(brief_id);
      } else {
        toast.text('已有一份简报在生成中');
      }
    });
  };

  return { run, isPending: task.busy };
}
