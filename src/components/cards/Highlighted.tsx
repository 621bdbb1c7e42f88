import { Text } from 'react-native';

import { FontWeights } from '@/ui/colors';

import { splitHighlights } from './highlights';

/**
 * The words of a marked-up text, to stand in a text that doesn't grow with the system's text size:
 * what is marked is bold and in that colour.
 */
export const Highlighted = ({ text, color }: { text: string; color: string }) =>
  splitHighlights(text).map((piece, index) =>
    piece.isHighlight ? (
      // An inner text doesn't take this over from the outer one.
      <Text key={index} allowFontScaling={false} style={[FontWeights.semibold, { color }]}>
        {piece.text}
      </Text>
    ) : (
      piece.text
    ),
  );
