import { Text } from 'react-native';

import { FontWeights } from '@/ui/colors';

import { splitHighlights } from './highlights';

/**
 * Renders a text's highlighted parts bold and in `color`. For use inside a `Text` with
 * `allowFontScaling={false}`.
 */
export const Highlighted = ({ text, color }: { text: string; color: string }) =>
  splitHighlights(text).map((piece, index) =>
    piece.isHighlight ? (
      // Nested texts don't inherit `allowFontScaling`.
      <Text key={index} allowFontScaling={false} style={[FontWeights.semibold, { color }]}>
        {piece.text}
      </Text>
    ) : (
      piece.text
    ),
  );
