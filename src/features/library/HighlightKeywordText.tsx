import type { ColorValue, StyleProp, TextStyle } from 'react-native';

import { ThemedText } from '@/ui/ThemedText';

interface HighlightKeywordTextProps {
  text: string;
  keyword: string;
  color: ColorValue;
  highlightColor: ColorValue;
  style?: StyleProp<TextStyle>;
  numberOfLines?: number;
}

/** Splits a text at the keyword, ignoring case. Pieces with an odd index are the keyword. */
export function splitAtKeyword(text: string, keyword: string): string[] {
  const word = keyword.trim();
  if (!word) return [text];
  return text.split(new RegExp(`(${word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')})`, 'i'));
}

export function HighlightKeywordText({
  text,
  keyword,
  color,
  highlightColor,
  style,
  numberOfLines,
}: HighlightKeywordTextProps) {
  return (
    <ThemedText numberOfLines={numberOfLines} style={[style, { color }]}>
      {splitAtKeyword(text, keyword).map((piece, index) =>
        index % 2 === 0 ? (
          piece
        ) : (
          <ThemedText key={index} style={[style, { color: highlightColor }]}>
            {piece}
          </ThemedText>
        ),
      )}
    </ThemedText>
  );
}
