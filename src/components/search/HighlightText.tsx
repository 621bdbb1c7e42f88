import { type ColorValue, type StyleProp, Text, type TextStyle } from 'react-native';

import { ThemedText } from '@/ui/ThemedText';

export interface HighlightTextProps {
  text?: string;
  keyword: string;
  highlightColor: ColorValue;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
}

/** Highlights every occurrence of the keyword, ignoring upper and lower case. */
export function HighlightText({
  text = '',
  keyword,
  highlightColor,
  numberOfLines,
  style,
}: HighlightTextProps) {
  return (
    <ThemedText numberOfLines={numberOfLines} style={style}>
      {splitAtKeyword(text, keyword).map((run, index) =>
        index % 2 === 0 ? (
          run
        ) : (
          <Text key={index} style={{ color: highlightColor }}>
            {run}
          </Text>
        ),
      )}
    </ThemedText>
  );
}

/** Every second part is the keyword, as it is written in the text. */
export function splitAtKeyword(text: string, keyword: string): string[] {
  const word = keyword.trim();
  if (!word) return [text];
  // Escape the keyword: it is the user's input, not a regular expression.
  const literal = word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  return text.split(new RegExp(`(${literal})`, 'i'));
}
