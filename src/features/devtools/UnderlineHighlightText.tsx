import { Fragment } from 'react';
import {
  type ColorValue,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText, type ThemedTextProps } from '@/ui/ThemedText';

export interface HighlightSegment {
  text: string;
  highlighted?: boolean;
  style?: StyleProp<TextStyle>;
}

interface UnderlineHighlightTextProps extends ThemedTextProps {
  highlighted?: boolean;
  highlightColor?: ColorValue;
  highlightHeight?: number;
  highlightOpacity?: number;
  containerStyle?: StyleProp<ViewStyle>;
  /** Style of highlighted segments. */
  highlightTextStyle?: StyleProp<TextStyle>;
  /** Rendered instead of `children`. `highlighted` is then ignored. */
  segments?: HighlightSegment[];
}

/** Number of characters after which a highlighted segment may wrap. Each piece has its own bar. */
const CHUNK_LENGTH = 3;

/** Text with a coloured bar behind its highlighted parts. */
export function UnderlineHighlightText({
  highlighted = false,
  highlightColor,
  highlightHeight = 10,
  highlightOpacity = 0.7,
  containerStyle,
  highlightTextStyle,
  segments,
  style,
  ...text
}: UnderlineHighlightTextProps) {
  const colors = useColors();
  const bar = (
    <View
      style={[
        styles.bar,
        {
          height: highlightHeight,
          opacity: highlightOpacity,
          backgroundColor: highlightColor ?? colors.brand_color_3,
        },
      ]}
    />
  );

  if (!segments) {
    const piece = <ThemedText {...text} style={style} />;
    if (!highlighted) return piece;
    return (
      <View style={[styles.marked, containerStyle]}>
        {bar}
        {piece}
      </View>
    );
  }
  return (
    <View style={[styles.row, containerStyle]}>
      {segments.map((segment, index) => (
        <Fragment key={index}>
          {splitForWrapping(segment).map((piece, at) =>
            segment.highlighted ? (
              <View key={at} style={styles.marked}>
                {bar}
                <ThemedText
                  {...text}
                  numberOfLines={1}
                  ellipsizeMode="clip"
                  style={[style, highlightTextStyle, segment.style]}
                >
                  {piece}
                </ThemedText>
              </View>
            ) : (
              <ThemedText key={at} {...text} style={[style, segment.style]}>
                {piece}
              </ThemedText>
            ),
          )}
        </Fragment>
      ))}
    </View>
  );
}

/** Pieces between which the row can wrap: single characters, or chunks if highlighted. */
function splitForWrapping({ text, highlighted }: HighlightSegment): string[] {
  const characters = [...text];
  if (!highlighted) return characters;
  const count = Math.ceil(characters.length / CHUNK_LENGTH);
  return Array.from({ length: count }, (_, index) =>
    characters.slice(index * CHUNK_LENGTH, (index + 1) * CHUNK_LENGTH).join(''),
  );
}

const styles = StyleSheet.create({
  marked: { alignSelf: 'flex-start' },
  bar: { position: 'absolute', right: 0, bottom: 4, left: 0 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline' },
});
