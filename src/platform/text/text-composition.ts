import type { TextInput, TextInputChangeEvent } from 'react-native';

const UNFINISHED = /^[a-z' \u3105-\u312f]+$/i;

/**
 * Whether the letters just typed may still turn into Chinese. Phones don't say when an input method
 * is composing, but what it writes until then is Latin letters (pinyin, strokes) or Zhuyin.
 */
export function mayBeComposing(_event: TextInputChangeEvent, typed: string): boolean {
  return UNFINISHED.test(typed);
}

/** Only browsers tell; on a phone the next change or leaving the field has to do. */
export function onCompositionEnd(_input: TextInput | null, _listener: () => void): () => void {
  return () => {};
}
