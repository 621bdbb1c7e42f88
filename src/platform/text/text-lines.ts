import type { TextLayoutEvent, TextProps } from 'react-native';

import type { TextLine } from './text-line-groups';

/** Props to spread on a text, which then reports the lines it is drawn in, at every new layout. */
export function useTextLines(onLines: (lines: TextLine[]) => void): TextProps {
  return {
    onTextLayout: ({ nativeEvent }: TextLayoutEvent) =>
      onLines(nativeEvent.lines.map(({ text, width, height }) => ({ text, width, height }))),
  };
}
