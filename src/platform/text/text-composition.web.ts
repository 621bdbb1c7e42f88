import type { TextInput, TextInputChangeEvent } from 'react-native';

export function mayBeComposing({ nativeEvent }: TextInputChangeEvent, _typed: string): boolean {
  return 'isComposing' in nativeEvent && nativeEvent.isComposing === true;
}

export function onCompositionEnd(input: TextInput | null, listener: () => void): () => void {
  const element = input as unknown as HTMLInputElement | null;
  element?.addEventListener('compositionend', listener);
  return () => element?.removeEventListener('compositionend', listener);
}
