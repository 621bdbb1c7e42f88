import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import type { ColorToken } from '@/ui/colors';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedSwitch } from '@/ui/ThemedSwitch';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

export function SectionLabel({ children, right }: { children: string; right?: ReactNode }) {
  return (
    <View style={styles.section}>
      <ThemedText tone="text_third" style={styles.sectionText}>
        {children}
      </ThemedText>
      {right}
    </View>
  );
}

export function Divider({ style }: { style?: StyleProp<ViewStyle> }) {
  const { border_primary: backgroundColor } = useColors();
  return <View style={[styles.divider, { backgroundColor }, style]} />;
}

interface SheetButtonProps {
  label: string;
  onPress: () => void;
  tone?: keyof typeof labels;
  disabled?: boolean;
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function SheetButton({
  label,
  onPress,
  tone = 'primary',
  disabled = false,
  loading = false,
  style,
}: SheetButtonProps) {
  const colors = useColors();
  const isOff = disabled || loading;
  const text = loading ? '请稍候…' : label;
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={text}
      aria-busy={loading}
      disabled={isOff}
      pressedOpacity={0.75}
      onPress={onPress}
      style={[
        styles.button,
        tone === 'primary' && { backgroundColor: colors.brand_color_5 },
        tone === 'outline' && [styles.outlined, { borderColor: colors.color_gray_4 }],
        tone === 'text' && styles.low,
        isOff && styles.off,
        style,
      ]}
    >
      <ThemedText tone={LABEL_TONES[tone]} style={labels[tone]}>
        {text}
      </ThemedText>
    </Touchable>
  );
}

export function RadioDot({ on, size = 18 }: { on: boolean; size?: number }) {
  const colors = useColors();
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        borderWidth: on ? 5 : 1.5,
        borderColor: on ? colors.brand_color_5 : colors.color_gray_4,
        backgroundColor: colors.bg_container,
      }}
    />
  );
}

export function CheckDot({ on }: { on: boolean }) {
  const colors = useColors();
  return (
    <View
      style={[
        styles.check,
        on
          ? { backgroundColor: colors.brand_color_5 }
          : { borderWidth: 1.5, borderColor: colors.color_gray_4 },
      ]}
    >
      {on && (
        <ThemedText aria-hidden tone="text_white" style={styles.checkMark}>
          ✓
        </ThemedText>
      )}
    </View>
  );
}

interface OptionCardProps {
  on: boolean;
  onPress: () => void;
  disabled?: boolean;
  children: ReactNode;
  /** Content with its own buttons. A screen reader couldn't reach them inside the option. */
  below?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A bordered card that works as a radio button. */
export function OptionCard({
  on,
  onPress,
  disabled = false,
  children,
  below,
  style,
}: OptionCardProps) {
  const colors = useColors();
  return (
    <View
      style={[
        styles.option,
        on
          ? {
              borderWidth: 1.5,
              borderColor: colors.brand_color_5,
              backgroundColor: colors.brand_color_0,
            }
          : {
              borderWidth: 1,
              borderColor: colors.border_secondary,
              backgroundColor: colors.bg_container,
            },
        disabled && styles.dimmed,
        style,
      ]}
    >
      <Touchable
        role="radio"
        aria-checked={on}
        disabled={disabled}
        pressedOpacity={0.85}
        onPress={onPress}
        {...spaceKeyProps(onPress)}
        style={[styles.choice, on && styles.choiceInThickFrame]}
      >
        {children}
      </Touchable>
      {below}
    </View>
  );
}

type ChipTone = 'outline' | 'filled' | 'include' | 'exclude';

interface ChipProps {
  label: string;
  tone?: ChipTone;
  accessibilityLabel?: string;
  onPress?: () => void;
}

export function Chip({ label, tone = 'outline', accessibilityLabel, onPress }: ChipProps) {
  const colors = useColors();
  const { fill, border, text } = CHIP_COLORS[tone];
  return (
    <Touchable
      accessibilityRole={onPress && 'button'}
      accessibilityLabel={accessibilityLabel}
      disabled={!onPress}
      hitSlop={CHIP_SLOP}
      pressedOpacity={0.75}
      onPress={onPress}
      style={[styles.chip, { backgroundColor: colors[fill], borderColor: colors[border] }]}
    >
      <ThemedText tone={text} numberOfLines={1} style={styles.chipText}>
        {label}
      </ThemedText>
    </Touchable>
  );
}

interface SwitchRowProps {
  title: string;
  description?: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
}

export function SwitchRow({ title, description, value, onValueChange }: SwitchRowProps) {
  return (
    <View style={styles.switchRow}>
      <View style={styles.switchTexts}>
        <ThemedText style={styles.switchTitle}>{title}</ThemedText>
        {!!description && (
          <ThemedText tone="text_third" style={styles.small}>
            {description}
          </ThemedText>
        )}
      </View>
      <ThemedSwitch accessibilityLabel={title} value={value} onValueChange={onValueChange} />
    </View>
  );
}

interface SummaryCardProps {
  title: string;
  summary: string;
  hint?: string;
}

export function SummaryCard({ title, summary, hint }: SummaryCardProps) {
  const colors = useColors();
  return (
    <View style={[styles.summary, { backgroundColor: colors.bg_color_g1g4 }]}>
      <ThemedText style={styles.summaryTitle}>{title}</ThemedText>
      <ThemedText tone="text_second" style={styles.small}>
        {summary}
      </ThemedText>
      {!!hint && (
        <ThemedText tone="text_third" style={styles.small}>
          {hint}
        </ThemedText>
      )}
    </View>
  );
}

/** Colour of the note beside an option's label: the brand colour if selected, else grey. */
export function useMetaTone(isOn: boolean): ColorToken {
  const accent = useAccent();
  return isOn ? accent : 'text_third';
}

const LABEL_TONES = { primary: 'text_white', outline: 'text_second', text: 'text_third' } as const;

const CHIP_COLORS: Record<ChipTone, Record<'fill' | 'border' | 'text', ColorToken>> = {
  outline: { fill: 'bg_container', border: 'color_gray_4', text: 'text_third' },
  filled: { fill: 'brand_color_5', border: 'brand_color_5', text: 'text_white' },
  include: { fill: 'brand_color_0', border: 'brand_color_0', text: 'brand_color_7' },
  exclude: { fill: 'error_color_1', border: 'error_color_1', text: 'error_color_7' },
};

const CHIP_SLOP = { top: 8, bottom: 8, left: 3, right: 3 };

const styles = StyleSheet.create({
  section: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
  sectionText: { fontSize: 12, lineHeight: 18, fontWeight: '800', letterSpacing: 0.7 },
  divider: { height: 1, alignSelf: 'stretch' },
  button: { alignItems: 'center', paddingVertical: 15, paddingHorizontal: 16, borderRadius: 15 },
  outlined: { borderWidth: 1 },
  low: { paddingVertical: 12 },
  off: { opacity: 0.5 },
  check: {
    width: 21,
    height: 21,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10.5,
  },
  checkMark: { fontSize: 11, lineHeight: 15, fontWeight: '900' },
  option: { borderRadius: 13, overflow: 'hidden' },
  dimmed: { opacity: 0.45 },
  choice: { padding: 13 },
  // Less padding for the thicker border, so that the content doesn't move.
  choiceInThickFrame: { padding: 12.5 },
  chip: {
    maxWidth: '100%',
    paddingVertical: 5,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: 100,
  },
  chipText: { fontSize: 12, lineHeight: 18, fontWeight: '600' },
  switchRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  switchTexts: { flex: 1, gap: 2 },
  switchTitle: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  small: { fontSize: 12, lineHeight: 18 },
  summary: { gap: 4, padding: 14, borderRadius: 15 },
  summaryTitle: { fontSize: 15, lineHeight: 22, fontWeight: '800' },
});

const labels = StyleSheet.create({
  primary: { fontSize: 16, lineHeight: 22, fontWeight: '800' },
  outline: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
});
