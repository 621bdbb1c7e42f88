import { create } from 'zustand';

import { keyValueStore } from '@/platform/storage/key-value-store';
import { TranslateType } from '@/services/api/types/articles';

const TRANSLATABLE_KEY = 'translation_translatable';
const TRANSLATE_TYPE_KEY = 'translation_translate_type';
const SOURCE_LANGUAGE_KEY = 'translation_source_language';
const TARGET_LANGUAGE_KEY = 'translation_target_language';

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
    keyValueStore.setItem(TRANSLATABLE_KEY, String(translatable)),
  getTranslatable: async () => (await keyValueStore.getItem(TRANSLATABLE_KEY)) === 'true',

  saveTranslateType: (type: TranslateType) =>
    keyValueStore.setItem(TRANSLATE_TYPE_KEY, String(type)),
  getTranslateType: async (): Promise<TranslateType> =>
    Number(await keyValueStore.getItem(TRANSLATE_TYPE_KEY)) || TranslateType.Original,

  /** A missing language doesn't overwrite the stored one. */
  saveLanguages: async (source?: string, target?: string) => {
    if (source) await keyValueStore.setItem(SOURCE_LANGUAGE_KEY, source);
    if (target) await keyValueStore.setItem(TARGET_LANGUAGE_KEY, target);
  },
  getLanguages: async () => {
    const [source, target] = await Promise.all([
      keyValueStore.getItem(SOURCE_LANGUAGE_KEY),
      keyValueStore.getItem(TARGET_LANGUAGE_KEY),
    ]);
    return { source: source || undefined, target: target || undefined };
  },

  clearAll: () =>
    keyValueStore.multiRemove([
      TRANSLATABLE_KEY,
      TRANSLATE_TYPE_KEY,
      SOURCE_LANGUAGE_KEY,
      TARGET_LANGUAGE_KEY,
    ]),
};
