import { StyleSheet, View } from 'react-native';

import { LOADING, SkeletonBlock } from '@/components/cards/FeedSkeleton';

/** Placeholder for the body's web view, in the shape of its first content. */
export function BodySkeleton() {
  return (
    <View {...LOADING}>
      <Paragraph lines={5} />
      <SkeletonBlock width="100%" height={40} radius={20} style={styles.tabs} />
      <Paragraph lines={3} />
      <Paragraph lines={4} />
    </View>
  );
}

const Paragraph = ({ lines }: { lines: number }) => (
  <View style={styles.paragraph}>
    <SkeletonBlock width="36%" height={20} radius={10} />
    {Array.from({ length: lines }, (_, line) => (
      <SkeletonBlock key={line} width="100%" height={16} radius={8} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  paragraph: { gap: 12, paddingVertical: 8 },
  tabs: { marginVertical: 16 },
});
