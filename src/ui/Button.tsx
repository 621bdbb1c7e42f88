import { LinearGradient } from 'expo-linear-gradient';
import {
  ActivityIndicator,
  StyleSheet,
  type PressableProps,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { Colors, FontWeights, type ColorToken } from './colors';
import { useTheme } from './theme';
import { ThemedText } from './ThemedText';
import { Touchable } from './Touchable';

type ButtonProps = Pick<PressableProps, 'hitSlop' | 'testID'> & {
  label: string;
  onPress: () => void;
  /** "gradient" is the filled button for a page's main action. */
  variant?: 'filled' | 'outlined' | 'gradient';
  size?: keyof typeof sizes;
  /** Background of a filled button, border of an outlined one. */
  color?: ColorToken;
  labelTone?: ColorToken;
  disabled?: boolean;
  /** Background while disabled, instead of the default grey. */
  disabledColor?: ColorToken;
  /** Disables the button and shows a spinner, or `busyLabel` if given. */
  busy?: boolean;
  busyLabel?: string;
  /** For screen readers, if `label` alone isn't clear enough. */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
};

export function Button({
  label,
  onPress,
  variant = 'filled',
  size = 'medium',
  color,
  labelTone,
  disabled = false,
  disabledColor,
  busy = false,
  busyLabel,
  accessibilityLabel,
  style,
  labelStyle,
  ...rest
}: ButtonProps) {
  const { colorScheme } = useTheme();
  const colors = Colors[colorScheme];
  const outlined = variant === 'outlined';
  const dimmed = disabled || (busy && !!busyLabel);
  const surface = outlined
    ? { borderWidth: 1, borderColor: colors[color ?? 'color_gray_4'] }
    : {
        backgroundColor:
          colors[dimmed ? (disabledColor ?? 'color_gray_3') : (color ?? 'brand_color_6')],
      };
  const tone =
    labelTone ?? (dimmed && !disabledColor ? 'text_third' : outlined ? 'text_first' : 'text_white');

  return (
    <Touchable
      {...rest}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel ?? (busy && busyLabel ? busyLabel : label)}
      aria-busy={busy}
      disabled={disabled || busy}
      onPress={onPress}
      style={[
        styles.button,
        sizes[size],
        surface,
        dimmed && disabledColor && colorScheme === 'dark' && styles.faint,
        style,
      ]}
    >
      {variant === 'gradient' && !dimmed && (
        <LinearGradient
          colors={[colors.brand_color_5, colors.brand_color_6]}
          start={LEFT}
          end={RIGHT}
          style={StyleSheet.absoluteFill}
        />
      )}
      {busy && !busyLabel ? (
        <ActivityIndicator size="small" color={colors[tone]} />
      ) : (
        <ThemedText tone={tone} numberOfLines={1} style={[labels[size], labelStyle]}>
          {busy ? busyLabel : label}
        </ThemedText>
      )}
    </Touchable>
  );
}

const LEFT = { x: 0, y: 0.5 };
const RIGHT = { x: 1, y: 0.5 };

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 1000,
    overflow: 'hidden',
    // Many browsers draw a blue focus ring. Around a blue button, it needs a gap to be visible.
    outlineOffset: 2,
  },
  faint: { opacity: 0.45 },
});

const sizes = StyleSheet.create({
  small: { minHeight: 28, paddingHorizontal: 12 },
  medium: { minHeight: 38, paddingHorizontal: 16 },
  large: { minHeight: 48, paddingHorizontal: 24 },
});

const labels = StyleSheet.create({
  small: { fontSize: 12, lineHeight: 18 },
  medium: { ...FontWeights.semibold, fontSize: 14, lineHeight: 20 },
  large: { ...FontWeights.semibold },
});
