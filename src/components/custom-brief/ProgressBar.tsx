import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useColors } from '@/ui/theme';

interface ProgressBarProps {
  /** 0 to 100. */
  percent: number;
  height: number;
  style?: StyleProp<ViewStyle>;
}

export function ProgressBar({ percent, height, style }: ProgressBarProps) {
  const colors = useColors();
  return (
    <View
      role="progressbar"
      aria-valuenow={percent}
      style={[
        styles.rail,
        { height, borderRadius: height / 2, backgroundColor: colors.brand_color_0 },
        style,
      ]}
    >
      <View
        style={{
          width: `${percent}%`,
          height,
          borderRadius: height / 2,
          backgroundColor: colors.brand_color_5,
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ rail: { overflow: 'hidden' } });
