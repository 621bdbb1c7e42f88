import { create } from 'zustand';

import type { CustomBriefConfig } from '@/services/api/types/custom-brief';

import { defaultConfig, normalizeConfig } from './brief-config';

export type KeywordKind = 'include' | 'exclude';

interface BriefConfigState {
  config: CustomBriefConfig;
  /** Whether the server saves the configuration for the next brief. */
  saveConfig: boolean;
  advancedOpen: boolean;
  includeDraft: string;
  excludeDraft: string;
  patch(fields: Partial<CustomBriefConfig>): void;
  setSaveConfig(saveConfig: boolean): void;
  toggleAdvanced(): void;
  setIncludeDraft(text: string): void;
  setExcludeDraft(text: string): void;
  /** Adds the draft as a keyword and clears the input. */
  addKeyword(kind: KeywordKind): void;
  removeKeyword(kind: KeywordKind, keyword: string): void;
  /** Replaces the configuration with `prefill`, or with the defaults, and clears the drafts. */
  reset(prefill?: CustomBriefConfig, saveConfig?: boolean): void;
}

const FIELDS = {
  include: { words: 'include_keywords', draft: 'includeDraft' },
  exclude: { words: 'exclude_keywords', draft: 'excludeDraft' },
} as const;

const newEdit = (prefill?: CustomBriefConfig, saveConfig = true) => ({
  config: prefill ? normalizeConfig(prefill) : defaultConfig(),
  saveConfig,
  advancedOpen: false,
  includeDraft: '',
  excludeDraft: '',
});

/** The configuration that the user is editing, shared by all screens that open the form. */
export const useCustomBriefConfigStore = create<BriefConfigState>()((set) => ({
  ...newEdit(),
  patch: (fields) => set(({ config }) => ({ config: { ...config, ...fields } })),
  setSaveConfig: (saveConfig) => set({ saveConfig }),
  toggleAdvanced: () => set(({ advancedOpen }) => ({ advancedOpen: !advancedOpen })),
  setIncludeDraft: (includeDraft) => set({ includeDraft }),
  setExcludeDraft: (excludeDraft) => set({ excludeDraft }),
  addKeyword: (kind) =>
    set((state) => {
      const { words, draft } = FIELDS[kind];
      const keyword = state[draft].trim();
      if (!keyword) return state;
      const existing = state.config[words] ?? [];
      const keywords = existing.includes(keyword) ? existing : [...existing, keyword];
      return { config: { ...state.config, [words]: keywords }, [draft]: '' };
    }),
  removeKeyword: (kind, keyword) =>
    set(({ config }) => {
      const { words } = FIELDS[kind];
      return { config: { ...config, [words]: config[words]?.filter((word) => word !== keyword) } };
    }),
  reset: (prefill, saveConfig) => set(newEdit(prefill, saveConfig)),
}));
