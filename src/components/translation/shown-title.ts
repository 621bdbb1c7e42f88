interface TranslatableTitle {
  title?: string;
  translated_title?: string;
  source_language?: string;
}

/** The title to show, and the language it was translated from if it was. */
export function shownTitle(
  { title = '', translated_title, source_language }: TranslatableTitle,
  preferTranslated: boolean,
): { title: string; translatedFrom?: string } {
  if (!preferTranslated || !translated_title || !source_language) return { title };
  return { title: translated_title, translatedFrom: languageLabel(source_language) };
}

/** "English" for "english" and "ENGLISH". */
export const languageLabel = (language: string) =>
  language.charAt(0).toUpperCase() + language.slice(1).toLowerCase();
