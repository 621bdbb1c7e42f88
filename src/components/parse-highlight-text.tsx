import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

const MARKED_RUN = /<hl>([^<]*)<\/hl>/;

/** The content of a text view from a marked-up text: its `<hl>` runs bold and in a colour of their own. */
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
