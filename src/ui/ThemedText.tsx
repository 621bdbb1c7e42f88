import type { Ref } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

import type { ColorToken } from './colors';
import { useThemeColor } from './theme';

export type ThemedTextProps = TextProps & {
  ref?: Ref<Text>;
  lightColor?: string;
  darkColor?: string;
  /** Colour token, for example "text_second" or "brand_color_5". */
  tone?: ColorToken;
  type?: keyof typeof typeStyles;
};

export function ThemedText({
  style,
  lightColor,
  darkColor,
  tone = 'text_first',
  type = 'default',
  ...rest
}: ThemedTextProps) {
  const color = useThemeColor({ light: lightColor, dark: darkColor }, tone);
  return <Text style={[{ color }, typeStyles[type], style]} {...rest} />;
}

const typeStyles = StyleSheet.create({
  default: { fontSize: 16, lineHeight: 24 },
  defaultSemiBold: { fontSize: 16, lineHeight: 24, fontWeight: '600' },
  title: { fontSize: 32, lineHeight: 32, fontWeight: 'bold' },
  subtitle: { fontSize: 20, fontWeight: 'bold' },
  link: { fontSize: 16, lineHeight: 30, color: '#0a7ea4' },
});
