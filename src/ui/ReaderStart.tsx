import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';

interface ReaderStartProps {
  ref: Ref<View>;
  label: string;
}

/** Where a screen reader begins in a panel that shows no title. Nobody sees it. */
export function ReaderStart({ ref, label }: ReaderStartProps) {
  return <View ref={ref} accessible role="heading" aria-label={label} style={styles.start} />;
}

const styles = StyleSheet.create({
  // A view without a size is nothing to a screen reader.
  start: { position: 'absolute', top: 0, left: 0, width: 1, height: 1 },
});
