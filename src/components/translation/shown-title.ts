interface TranslatableTitle {
  title?: string;
  translated_title?: string;
  source_language?: string;
}

/** The title to show and, if it is a translation, its original language. */
export function shownTitle(
  { title = '', translated_title, source_language }: TranslatableTitle,
  preferTranslated: boolean,
): { title: string; translatedFrom?: string } {
  if (!preferTranslated || !translated_title || !source_language) return { title };
  return { title: translated_title, translatedFrom: languageLabel(source_language) };
}

/** Capitalises a language's name: "ENGLISH" becomes "English". */
export const languageLabel = (language: string) =>
  language.charAt(0).toUpperCase() + language.slice(1).toLowerCase();
