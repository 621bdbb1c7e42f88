import { Pressable, StyleSheet, type StyleProp, View, type ViewStyle } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';

import { type ColorToken, FontWeights } from './colors';
import { useColors, useTheme } from './theme';
import { ThemedText } from './ThemedText';

interface SegmentedSwitchProps<Value extends string> {
  options: readonly (readonly [value: Value, label: string])[];
  value?: Value;
  onChange: (value: Value) => void;
  role?: 'tab' | 'radio';
  /** Background of the selected segment. */
  raisedColor?: ColorToken;
  style?: StyleProp<ViewStyle>;
}

/** A segmented control: a few options side by side, one of them selected. */
export function SegmentedSwitch<Value extends string>({
  options,
  value,
  onChange,
  role = 'radio',
  raisedColor = 'bg_container',
  style,
}: SegmentedSwitchProps<Value>) {
  const colors = useColors();
  // The bar must be darker than the selected segment. In the dark theme, `color_gray_3` is lighter.
  const barColor = useTheme().colorScheme === 'dark' ? 'color_gray_0' : 'color_gray_3';
  return (
    <View
      role={role === 'tab' ? 'tablist' : 'radiogroup'}
      style={[styles.bar, { backgroundColor: colors[barColor] }, style]}
    >
      {options.map(([option, label]) => {
        const isChosen = option === value;
        const choose = () => onChange(option);
        return (
          <Pressable
            key={option}
            role={role}
            aria-checked={role === 'radio' ? isChosen : undefined}
            aria-selected={role === 'tab' ? isChosen : undefined}
            onPress={choose}
            {...spaceKeyProps(choose)}
            style={[
              styles.segment,
              isChosen && [styles.raised, { backgroundColor: colors[raisedColor] }],
            ]}
          >
            <ThemedText
              tone={isChosen ? 'text_first' : 'text_second'}
              numberOfLines={1}
              style={[styles.label, isChosen && FontWeights.semibold]}
            >
              {label}
            </ThemedText>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', padding: 3, borderRadius: 100 },
  segment: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 30,
    paddingHorizontal: 6,
    borderRadius: 100,
  },
  raised: { boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.12)' },
  label: { fontSize: 14, lineHeight: 20 },
});
