import { createContext, use } from 'react';

import { DEFAULT_ARTICLE_FONT_PERCENT } from './font-percent';

export interface ReadingPreferences {
  /** Feeds mark articles as read when the user scrolls past them. */
  autoMarkReadOnScroll: boolean;
  /** Lists show the translated title where there is one. */
  preferTranslatedTitle: boolean;
  /** Not validated: pass it through `clampArticleFontPercent`. */
  articleFontPercent: number;
}

export const DEFAULT_READING_PREFERENCES: ReadingPreferences = {
  autoMarkReadOnScroll: false,
  preferTranslatedTitle: false,
  articleFontPercent: DEFAULT_ARTICLE_FONT_PERCENT,
};

interface ReadingPreferencesValue {
  preferences: ReadingPreferences;
  updatePreferences(changes: Partial<ReadingPreferences>): void;
  /** Restores the defaults, on this device only. */
  resetPreferences(): void;
}

export const ReadingPreferencesContext = createContext<ReadingPreferencesValue | null>(null);

export function useReadingPreferences(): ReadingPreferencesValue {
  const value = use(ReadingPreferencesContext);
  if (!value) {
    throw new Error('useReadingPreferences must be used within ReadingPreferencesProvider');
  }
  return value;
}
