import { StyleSheet, View } from 'react-native';

import { LOADING, SkeletonBlock } from '@/components/cards/FeedSkeleton';

export const MyTopicsSectionSkeleton = ({ count = 3 }: { count?: number }) => (
  <View {...LOADING}>
    <View style={styles.header}>
      <SkeletonBlock width={140} height={22} />
      <SkeletonBlock width={60} height={14} />
      <SkeletonBlock width={70} height={16} style={styles.atEnd} />
    </View>
    {Array.from({ length: count }, (_, row) => (
      <TopicItemSkeleton key={row} />
    ))}
  </View>
);

const TopicItemSkeleton = () => (
  <View style={styles.row}>
    <SkeletonBlock width={48} height={48} radius={8} style={styles.cover} />
    <View style={styles.texts}>
      <View style={styles.line}>
        <SkeletonBlock width="70%" height={18} />
        <SkeletonBlock width={40} height={14} />
      </View>
      <SkeletonBlock width="90%" height={14} />
      <View style={styles.meta}>
        <SkeletonBlock width={60} height={12} />
        <SkeletonBlock width={60} height={12} />
      </View>
    </View>
  </View>
);

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 52,
    paddingHorizontal: 16,
  },
  atEnd: { marginLeft: 'auto' },
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  cover: { marginRight: 6 },
  texts: { flex: 1, gap: 10, paddingTop: 3 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  meta: { flexDirection: 'row', gap: 8 },
});
