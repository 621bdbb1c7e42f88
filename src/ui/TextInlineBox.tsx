import { useState, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

type TextInlineBoxProps = {
  height: number;
  /** Default: the width of the content. */
  width?: number;
  children?: ReactNode;
};

/**
 * An inline element inside a `Text`, such as a tag, a badge or a small icon. It is aligned to the
 * baseline, so children that are taller than the letters need a small `top` in their style. React
 * Native scales inline views with the system's font size, so the sizes are divided by the font
 * scale here.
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
      <View style={[styles.touchThrough, measured && [styles.pinned, styles.unconstrained]]}>
        <View
          style={styles.fitContent}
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
  // Wider than any content, so that `onLayout` reports the new width if the content grows.
  unconstrained: { width: 1000 },
  fitContent: { alignSelf: 'flex-start' },
});
