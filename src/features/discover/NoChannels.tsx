import { StyleSheet } from 'react-native';

import { ThemedText } from '@/ui/ThemedText';

export const NoChannels = () => (
  <ThemedText tone="text_third" style={styles.text}>
    暂无频道
  </ThemedText>
);

const styles = StyleSheet.create({
  text: { marginTop: 100, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
