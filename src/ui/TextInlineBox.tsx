import { useState, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

type TextInlineBoxProps = {
  height: number;
  /** Without it the box takes the width of its content. */
  width?: number;
  children?: ReactNode;
};

/**
 * A box that flows with the words of the text it stands in: tags, badges, small icons. It stands on
 * the line that the letters stand on, so what is higher than they are wants a small `top`. The text
 * layout scales inline boxes with the system's text size, so the sizes are divided by it here.
 */
export function TextInlineBox({ height, width, children }: TextInlineBoxProps) {
  const { fontScale } = useWindowDimensions();
  const [measuredWidth, setMeasuredWidth] = useState<number | null>(null);

  if (width !== undefined) {
    return (
      <View style={{ width: width / fontScale, height: height / fontScale }}>
        <View style={styles.pinned}>{children}</View>
      </View>
    );
  }

  const measured = measuredWidth !== null;
  return (
    <View style={measured && { width: measuredWidth / fontScale, height: height / fontScale }}>
      <View style={[styles.touchThrough, measured && [styles.pinned, styles.unsqueezed]]}>
        <View
          style={styles.hugging}
          onLayout={(event) => setMeasuredWidth(event.nativeEvent.layout.width)}
        >
          {children}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pinned: { position: 'absolute', top: 0, left: 0 },
  touchThrough: { pointerEvents: 'box-none' },
  unsqueezed: { width: 1000 },
  hugging: { alignSelf: 'flex-start' },
});
