import {
  ChannelLevel,
  type ChannelUpdateDiagnosis,
  type SubscriptionChannel,
} from '@/services/api/types/channels';

/** Explains to the user why a channel has no new articles. */
export interface ResolvedChannelStatus {
  reasonCode: number;
  title: string;
  message: string;
  canActivate: boolean;
  /** "actionable": the user can reactivate the channel. "waiting": the server is working on it. */
  tone: 'actionable' | 'waiting';
}

export const DORMANT_TITLE = '频道已休眠';
export const DORMANT_MESSAGE =
  '此频道因长时间无人阅读已暂停更新。激活后将从激活时刻起获取新文章，此前错过的无法补充。';
export const REACTIVATING_TITLE_FALLBACK = '正在恢复更新';
export const REACTIVATING_MESSAGE_FALLBACK =
  '我们会从恢复时刻起为你获取新文章，此前错过的无法补充。';

const DORMANT = 1;
const REACTIVATING = 8;
/** Reason codes for which the channel's page shows the server's diagnosis. */
const SHOWN_REASONS = [2, REACTIVATING];

interface ChannelFacts {
  channelLevel?: ChannelLevel;
  diagnosis?: ChannelUpdateDiagnosis | null;
  activated?: boolean;
}

export function resolveChannelStatus({
  channelLevel,
  diagnosis,
  activated,
}: ChannelFacts): ResolvedChannelStatus | undefined {
  if (channelLevel === ChannelLevel.LevelC) {
    return activated
      ? {
          reasonCode: REACTIVATING,
          title: REACTIVATING_TITLE_FALLBACK,
          message: REACTIVATING_MESSAGE_FALLBACK,
          canActivate: false,
          tone: 'waiting',
        }
      : {
          reasonCode: DORMANT,
          title: DORMANT_TITLE,
          message: DORMANT_MESSAGE,
          canActivate: true,
          tone: 'actionable',
        };
  }
  const prompt = resolveDiagnosisPrompt(diagnosis, true);
  const reasonCode = diagnosis?.reason_code ?? 0;
  if (!prompt || !SHOWN_REASONS.includes(reasonCode)) return undefined;
  return { reasonCode, ...prompt, canActivate: false, tone: 'waiting' };
}

/** The server's explanation for any reason code. Undefined if the user shouldn't see one. */
export function resolveDiagnosisPrompt(
  diagnosis: ChannelUpdateDiagnosis | null | undefined,
  enabled: boolean,
): { title: string; message: string } | undefined {
  if (!enabled || diagnosis?.should_prompt !== true) return undefined;
  const { prompt_title: title, prompt_message: message } = diagnosis;
  return title && message ? { title, message } : undefined;
}

export const isDormantEmpty = (channel?: SubscriptionChannel | null) =>
  channel?.channel_level === ChannelLevel.LevelC;
