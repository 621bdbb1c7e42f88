import { type StyleProp, Text, type TextStyle } from 'react-native';

import { ThemedText } from '@/ui/ThemedText';

interface HighlightTextProps {
  text?: string;
  keyword: string;
  highlightColor: string;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
}

/** A text in which a searched word stands out, wherever and however it is written. */
export function HighlightText({
  text = '',
  keyword,
  highlightColor,
  numberOfLines,
  style,
}: HighlightTextProps) {
  return (
    <ThemedText numberOfLines={numberOfLines} style={style}>
      {splitAt(text, keyword).map((run, index) =>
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

/** Every second run is the keyword, as the text writes it. */
function splitAt(text: string, keyword: string): string[] {
  if (!keyword) return [text];
  // The keyword is the reader's text, not a pattern.
  const literal = keyword.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  return text.split(new RegExp(`(${literal})`, 'gi'));
}
