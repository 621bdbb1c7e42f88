import type { CSSProperties, SVGProps } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/**
 * The browser's own elements take the same properties. The library would wrap each shape in parts of
 * its own, which a long list with two icons to a row can't afford.
 */
export function Svg({
  style,
  ...rest
}: Omit<SVGProps<SVGSVGElement>, 'style'> & { style?: StyleProp<ViewStyle> }) {
  return (
    <svg
      aria-hidden
      {...rest}
      style={{ display: 'block', flexShrink: 0, ...(StyleSheet.flatten(style) as CSSProperties) }}
    />
  );
}

export const Circle = 'circle';
export const Ellipse = 'ellipse';
export const G = 'g';
export const Path = 'path';
export const Rect = 'rect';
export const SvgText = 'text';
