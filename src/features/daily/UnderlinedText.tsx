import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import type { TextLine } from '@/platform/text/text-line-groups';
import { useTextLines } from '@/platform/text/text-lines';
import { ThemedText } from '@/ui/ThemedText';

interface UnderlinedTextProps {
  title: string;
  content: string;
  titleStyle?: StyleProp<TextStyle>;
  contentStyle?: StyleProp<TextStyle>;
  underlineColor: string;
  /** Distance from the bottom of a text line to the top of its bar. */
  underlineBottomOffset?: number;
  style?: StyleProp<ViewStyle>;
}

/** A paragraph that begins with a highlighted title. Each line of the title gets its own bar. */
export function UnderlinedText({
  title,
  content,
  titleStyle,
  contentStyle,
  underlineColor,
  underlineBottomOffset = 12,
  style,
}: UnderlinedTextProps) {
  const [lines, setLines] = useState<TextLine[]>([]);
  const measured = useTextLines(setLines);
  const bottomOf = (index: number) =>
    lines.slice(0, index + 1).reduce((height, line) => height + line.height, 0);

  return (
    <View style={style}>
      {/* Hidden copy of the title, to measure where its lines break in the paragraph. */}
      <ThemedText {...measured} aria-hidden style={[titleStyle, styles.hidden]}>
        {title}
      </ThemedText>
      {lines.map(({ width }, index) => (
        <View
          key={index}
          style={[
            styles.bar,
            {
              top: bottomOf(index) - underlineBottomOffset,
              width,
              backgroundColor: underlineColor,
            },
          ]}
        />
      ))}
      <ThemedText style={contentStyle}>
        <ThemedText style={titleStyle}>{title}</ThemedText>
        {content}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  hidden: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    opacity: 0,
    pointerEvents: 'none',
    userSelect: 'none',
  },
  bar: { position: 'absolute', left: 0, height: 10, opacity: 0.7, pointerEvents: 'none' },
});
