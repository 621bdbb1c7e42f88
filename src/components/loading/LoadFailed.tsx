import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { tryAgain } from './try-again';

interface LoadFailedProps {
  text?: string;
  onRetry: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** Shown in place of content that could not be loaded. A tap retries. */
export function LoadFailed({ text = '加载失败，点击重试', onRetry, style }: LoadFailedProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      onPress={() => tryAgain(onRetry)}
      style={[styles.area, style]}
    >
      <View
        style={[
          styles.pill,
          { borderColor: colors.color_gray_4, backgroundColor: colors.bg_container },
        ]}
      >
        <ThemedText tone="text_second" style={styles.text}>
          {text}
        </ThemedText>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, minHeight: 96, alignItems: 'center', justifyContent: 'center' },
  pill: { paddingVertical: 8, paddingHorizontal: 16, borderWidth: 1, borderRadius: 19 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
