import { View, type ViewProps } from 'react-native';

import { useThemeColor } from './theme';

export type ThemedViewProps = ViewProps & {
  lightColor?: string;
  darkColor?: string;
};

export function ThemedView({ style, lightColor, darkColor, ...rest }: ThemedViewProps) {
  const backgroundColor = useThemeColor({ light: lightColor, dark: darkColor }, 'bg_default');
  return <View style={[{ backgroundColor }, style]} {...rest} />;
}
