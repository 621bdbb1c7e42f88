import type { SwitchProps } from 'react-native';

import { Switch } from '@/platform/switch';

import { useColors } from './theme';

type ThemedSwitchProps = Pick<SwitchProps, 'value' | 'onValueChange'> & { label: string };

export function ThemedSwitch({ label, ...rest }: ThemedSwitchProps) {
  const colors = useColors();
  return (
    <Switch
      {...rest}
      accessibilityLabel={label}
      trackColor={{ false: colors.color_gray_4, true: colors.brand_color_5 }}
      thumbColor={colors.text_white}
    />
  );
}
