import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';

interface ScreenReaderStartProps {
  ref: Ref<View>;
  label: string;
}

/** An invisible heading that gets the screen reader's focus when a panel without a title opens. */
export function ScreenReaderStart({ ref, label }: ScreenReaderStartProps) {
  return <View ref={ref} accessible role="heading" aria-label={label} style={styles.start} />;
}

const styles = StyleSheet.create({
  // Screen readers ignore views without a size.
  start: { position: 'absolute', top: 0, left: 0, width: 1, height: 1 },
});
