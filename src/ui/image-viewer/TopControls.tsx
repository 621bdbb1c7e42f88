import { StyleSheet, View } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { useImageViewer } from './ImageViewerProvider';

export function TopControls() {
  const { images, currentIndex, onClose } = useImageViewer();
  if (images.length === 0) return null;

  return (
    <View style={styles.bar}>
      <Touchable
        accessibilityRole="button"
        accessibilityLabel="关闭"
        hitSlop={12}
        onPress={onClose}
      >
        <IconSymbol name="xmark" size={24} color="#FFFFFF" />
      </Touchable>
      <ThemedText style={styles.counter}>{`${currentIndex + 1}/${images.length}`}</ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 96,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: 48,
    paddingHorizontal: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  counter: { color: '#FFFFFF', fontWeight: '600' },
});
