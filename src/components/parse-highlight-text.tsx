import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

const MARKED_RUN = /<hl>([^<]*)<\/hl>/;

/** Children for a `Text`: parts in `<hl>` tags are bold and in `color`. */
export function parseHighlightText(
  text: string,
  color: string,
  style?: StyleProp<TextStyle>,
): ReactNode {
  if (!text.includes('<hl>')) return text;
  return text.split(MARKED_RUN).map((piece, index) =>
    index % 2 === 0 ? (
      piece
    ) : (
      <Text key={`hl-${index}`} style={[style, { color, fontWeight: '700' }]}>
        {piece}
      </Text>
    ),
  );
}
