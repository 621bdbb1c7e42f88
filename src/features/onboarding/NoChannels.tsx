import { StyleSheet, View } from 'react-native';
import Svg, { Ellipse, Path } from 'react-native-svg';

import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** Shown if a search finds no channels. */
export function NoChannels() {
  const colors = useColors();
  return (
    <View style={styles.area}>
      <Svg
        width={64}
        height={64}
        viewBox="0 0 64 64"
        fill="none"
        stroke={colors.color_gray_6}
        strokeWidth={3}
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        <Path d="M20 25a12 12 0 0 1 24 0" />
        <Ellipse cx={32} cy={29} rx={25} ry={8.5} />
        <Path d="M17 43l-5 9M32 45v9M47 43l5 9M19 29h.1M32 31h.1M45 29h.1" />
      </Svg>
      <ThemedText style={styles.title}>未找到相关频道</ThemedText>
      <ThemedText tone="text_second" style={styles.hint}>
        没关系，后续可以自定义创建频道
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  title: { ...FontWeights.semibold },
  hint: { fontSize: 14, lineHeight: 20 },
});
