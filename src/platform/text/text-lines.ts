import type { TextLayoutEvent, TextProps } from 'react-native';

import type { TextLine } from './text-line-groups';

/** Returns props for a `Text`, which then reports its rendered lines after each layout. */
export function useTextLines(onLines: (lines: TextLine[]) => void): TextProps {
  return {
    onTextLayout: ({ nativeEvent }: TextLayoutEvent) =>
      onLines(nativeEvent.lines.map(({ text, width, height }) => ({ text, width, height }))),
  };
}
