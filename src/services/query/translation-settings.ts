import { create } from 'zustand';

import { keyValueStore } from '@/platform/storage/key-value-store';
import { TranslateType } from '@/services/api/types/articles';

const TRANSLATABLE = 'translation_translatable';
const TRANSLATE_TYPE = 'translation_translate_type';
const SOURCE_LANGUAGE = 'translation_source_language';
const TARGET_LANGUAGE = 'translation_target_language';

interface TranslationState {
  translatable: boolean;
  translateType: TranslateType;
  sourceLanguage?: string;
  targetLanguage?: string;
  setTranslatable: (translatable: boolean) => void;
  setTranslateType: (translateType: TranslateType) => void;
  setSourceLanguage: (sourceLanguage?: string) => void;
  setTargetLanguage: (targetLanguage?: string) => void;
}

/** The translation state of the article that was opened last. */
export const useTranslationStore = create<TranslationState>((set) => ({
  translatable: false,
  translateType: TranslateType.Original,
  setTranslatable: (translatable) => set({ translatable }),
  setTranslateType: (translateType) => set({ translateType }),
  setSourceLanguage: (sourceLanguage) => set({ sourceLanguage }),
  setTargetLanguage: (targetLanguage) => set({ targetLanguage }),
}));

/** Stores the values of `useTranslationStore` on the device, to restore them after a restart. */
export const translationStorage = {
  saveTranslatable: (translatable: boolean) =>
    keyValueStore.setItem(TRANSLATABLE, String(translatable)),
  getTranslatable: async () => (await keyValueStore.getItem(TRANSLATABLE)) === 'true',

  saveTranslateType: (type: TranslateType) => keyValueStore.setItem(TRANSLATE_TYPE, String(type)),
  getTranslateType: async (): Promise<TranslateType> =>
    Number(await keyValueStore.getItem(TRANSLATE_TYPE)) || TranslateType.Original,

  /** A missing language doesn't overwrite the stored one. */
  saveLanguages: async (source?: string, target?: string) => {
    if (source) await keyValueStore.setItem(SOURCE_LANGUAGE, source);
    if (target) await keyValueStore.setItem(TARGET_LANGUAGE, target);
  },
  getLanguages: async () => {
    const [source, target] = await Promise.all([
      keyValueStore.getItem(SOURCE_LANGUAGE),
      keyValueStore.getItem(TARGET_LANGUAGE),
    ]);
    return { source: source || undefined, target: target || undefined };
  },

  clearAll: () =>
    keyValueStore.multiRemove([TRANSLATABLE, TRANSLATE_TYPE, SOURCE_LANGUAGE, TARGET_LANGUAGE]),
};
