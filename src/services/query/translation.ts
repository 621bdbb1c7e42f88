import { useQuery } from '@tanstack/react-query';

import { getNovelForm } from '@/services/api/articles';
import { TranslateType, type NovelFormRequest } from '@/services/api/types/articles';
import type { EntryType } from '@/services/api/types/enums';
import { AccountChangedError } from '@/services/http/errors';

import { translationStorage, useTranslationStore } from './translation-settings';

export const translationKeys = {
  all: ['translation'],
  info: (entryId: string, entryType?: EntryType) => ['translation', 'info', entryId, entryType],
} as const;

export interface TranslationInfo {
  translatable: boolean;
  translateType: TranslateType;
  sourceLanguage?: string;
  targetLanguage?: string;
  translatedTitle?: string;
  translatedDescription?: string;
}

const UNTRANSLATED: TranslationInfo = {
  translatable: false,
  translateType: TranslateType.Original,
};

type ArticleRequest = NovelFormRequest & { entry_type?: EntryType };

/** How an article is translated. If the request fails, the article counts as not translatable. */
export async function getTranslationInfo(article: ArticleRequest): Promise<TranslationInfo> {
  try {
    const { entry_id, channel_id } = article;
    const detail = await getNovelForm({ entry_id, channel_id });
    console.log('[getTranslationInfo] getNovelForm 响应:', detail);
    const info = {
      translatable: detail.translatable ?? false,
      translateType: detail.translate_type ?? TranslateType.Original,
      sourceLanguage: detail.source_language,
      targetLanguage: detail.target_language,
      translatedTitle: detail.translated_title,
      translatedDescription: detail.translated_description,
    };
    console.log('[getTranslationInfo] 提取的翻译信息:', info);
    return info;
  } catch (error) {
    // Otherwise the next user's settings would be overwritten.
    if (error instanceof AccountChangedError) throw error;
    console.error('[getTranslationInfo] Error:', error);
    return UNTRANSLATED;
  }
}

async function fetchAndStoreInfo(article: ArticleRequest): Promise<TranslationInfo> {
  const info = await getTranslationInfo(article);
  console.log('[useTranslationInfo] 获取翻译信息:', info);
  const { translatable, translateType, sourceLanguage, targetLanguage } = info;
  useTranslationStore.setState({ translatable, translateType, sourceLanguage, targetLanguage });
  try {
    await translationStorage.saveTranslatable(translatable);
    await translationStorage.saveTranslateType(translateType);
    await translationStorage.saveLanguages(sourceLanguage, targetLanguage);
  } catch (error) {
    // The values still apply until the app restarts.
    console.error('[useTranslationInfo] 保存翻译设置失败:', error);
  }
  return info;
}

export function useTranslationInfo(entryId: string, entryType?: EntryType, channelId?: string) {
  return useQuery({
    queryKey: translationKeys.info(entryId, entryType),
    queryFn: () =>
      fetchAndStoreInfo({ entry_id: entryId, entry_type: entryType, channel_id: channelId }),
    enabled: entryId !== '',
  });
}

export function useTranslateTypeSwitch() {
  const { translateType, setTranslateType } = useTranslationStore();
  return {
    translateType,
    switchTranslateType: setTranslateType,
    nextTranslateType: () => setTranslateType((translateType + 1) % 3),
  };
}

async function restoreSettings(): Promise<void> {
  try {
    const translatable = await translationStorage.getTranslatable();
    const translateType = await translationStorage.getTranslateType();
    const { source, target } = await translationStorage.getLanguages();
    useTranslationStore.setState({
      translatable,
      translateType,
      sourceLanguage: source,
      targetLanguage: target,
    });
  } catch (error) {
    console.error('[useRestoreTranslationSettings] Error:', error);
  }
}

/** Returns a function that restores the settings stored on the device. */
export const useRestoreTranslationSettings = () => restoreSettings;

async function clearSettings(): Promise<void> {
  useTranslationStore.setState({
    ...UNTRANSLATED,
    sourceLanguage: undefined,
    targetLanguage: undefined,
  });
  await translationStorage.clearAll();
}

export const useClearTranslationSettings = () => clearSettings;
