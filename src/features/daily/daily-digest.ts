import type { DailyBlock } from '@/services/api/types/daily';

const MAX_SUMMARIES = 4;

interface DigestSituation {
  isLoggedIn: boolean;
  inOnboarding: boolean;
  todayKey: string;
  lastShownDate: string | null;
  /** The popup for a new user's first briefing is still to come. */
  firstInstallPopupArmed: boolean;
  firstInstallPopupDate: string | null;
  /** Null until loaded. */
  hasTriggerDaily: boolean | null;
  completedDailyId?: string;
}

export type DigestGate =
  { kind: 'reject'; reason: string } | { kind: 'pending' } | { kind: 'eligible'; dailyId: string };

/** Whether the popup with today's summary may be shown. */
export function evaluateDailyDigestGate(situation: DigestSituation): DigestGate {
  const reject = (reason: string) => ({ kind: 'reject', reason }) as const;
  if (!situation.isLoggedIn) return reject('not_logged_in');
  if (situation.inOnboarding) return reject('in_onboarding');
  if (situation.lastShownDate === situation.todayKey) return reject('already_shown_today');
  if (situation.firstInstallPopupArmed) return reject('first_install_popup_armed');
  if (situation.firstInstallPopupDate === situation.todayKey)
    return reject('first_install_popup_shown_today');
  if (situation.hasTriggerDaily === null) return { kind: 'pending' };
  if (!situation.hasTriggerDaily) return reject('daily_not_enabled');
  if (situation.completedDailyId) return { kind: 'eligible', dailyId: situation.completedDailyId };
  return reject('daily_not_ready');
}

export interface DigestSummary {
  theme: string;
  content: string;
}

/** Summaries of the first sections that have content. */
export function summarizeBlocks(blocks: DailyBlock[] = []): DigestSummary[] {
  return blocks
    .map(({ theme = '', contents }) => {
      const first = contents?.[0];
      return { theme, content: first?.entry_list?.[0]?.content || first?.content || '' };
    })
    .filter(({ content }) => content)
    .slice(0, MAX_SUMMARIES);
}
