import type { SwitchProps } from 'react-native';

import { Switch } from '@/platform/switch';

import { useColors } from './theme';

type ThemedSwitchProps = Pick<SwitchProps, 'value' | 'onValueChange'> & {
  accessibilityLabel: string;
};

export function ThemedSwitch({ accessibilityLabel, ...rest }: ThemedSwitchProps) {
  const colors = useColors();
  return (
    <Switch
      {...rest}
      accessibilityLabel={accessibilityLabel}
      trackColor={{ false: colors.color_gray_4, true: colors.brand_color_5 }}
      thumbColor={colors.text_white}
    />
  );
}
