import { createContext, use } from 'react';

import { DEFAULT_ARTICLE_FONT_PERCENT } from './font-percent';

export interface ReadingPreferences {
  /** Feeds mark what the reader scrolls past as read. */
  autoMarkReadOnScroll: boolean;
  /** Lists show the translated title first. */
  preferTranslatedTitle: boolean;
  /** Readers of it pass it through `clampArticleFontPercent`. */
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
  /** Back to the defaults, on this device only. */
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
