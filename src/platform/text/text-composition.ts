import type { TextInput, TextInputChangeEvent } from 'react-native';

const UNFINISHED = /^[a-z' \u3105-\u312f]+$/i;

/**
 * Whether an input method may still turn the typed letters into Chinese. React Native doesn't
 * report this, but unfinished input consists of Latin letters (pinyin, Wubi) or Zhuyin.
 */
export function mayBeComposing(_event: TextInputChangeEvent, typed: string): boolean {
  return UNFINISHED.test(typed);
}

/** Phones don't report the end of a composition. Use the field's next change or blur there. */
export function onCompositionEnd(_input: TextInput | null, _listener: () => void): () => void {
  return () => {};
}
