import { StyleSheet, View } from 'react-native';

import { SkeletonBlock } from '@/components/cards/FeedSkeleton';

const LINES_PER_GROUP = [3, 4, 3];

/** Stands where the body page will be, in the shape of what that shows first. */
export function BodySkeleton() {
  return (
    <View accessibilityRole="progressbar" accessibilityLabel="加载中" style={styles.body}>
      <SkeletonBlock width="100%" height={40} radius={20} />
      <SkeletonBlock width={220} height={32} radius={16} style={styles.notice} />
      {LINES_PER_GROUP.map((lines, group) => (
        <View key={group} style={styles.group}>
          <SkeletonBlock width="36%" height={20} radius={10} />
          {Array.from({ length: lines }, (_, line) => (
            <SkeletonBlock key={line} width="100%" height={16} radius={8} />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  body: { paddingTop: 20 },
  notice: { marginTop: 16 },
  group: { gap: 12, paddingTop: 24 },
});
