import { Image } from 'expo-image';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { EMPTY_STATE_IMAGE_DARK_URL, EMPTY_STATE_IMAGE_LIGHT_URL } from '@/settings';
import { useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface EmptyStateProps {
  message?: string;
  style?: StyleProp<ViewStyle>;
}

/** Stands where there is nothing to read. */
export function EmptyState({ message = '暂无内容', style }: EmptyStateProps) {
  const { colorScheme } = useTheme();
  const uri = colorScheme === 'dark' ? EMPTY_STATE_IMAGE_DARK_URL : EMPTY_STATE_IMAGE_LIGHT_URL;
  return (
    <View style={[styles.area, style]}>
      <Image source={{ uri }} contentFit="contain" style={styles.picture} />
      <ThemedText tone="text_second" style={styles.message}>
        {message}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  picture: { width: 140, height: 120 },
  message: { fontSize: 14, lineHeight: 20 },
});
