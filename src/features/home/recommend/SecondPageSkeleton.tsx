import { StyleSheet, View } from 'react-native';

import { SkeletonBlock } from '@/components/cards/FeedSkeleton';
import { marginOf } from '@/components/cards/stack-motion';
import { useColors } from '@/ui/theme';

import { PEEK } from './stack-landing';

/** Stands still in the shape of the stack while its first cards load. */
export function SecondPageSkeleton({ contentHeight }: { contentHeight: number }) {
  const { bg_container: backgroundColor } = useColors();
  const card = { height: contentHeight - marginOf(PEEK), backgroundColor };
  return (
    <View accessibilityRole="progressbar" accessibilityLabel="加载中" style={styles.area}>
      <View style={[styles.card, styles.behind, card]} />
      <View style={[styles.card, card]}>
        <SkeletonBlock width="100%" height={190} radius={0} />
        <View style={styles.texts}>
          <SkeletonBlock width="80%" height={20} />
          <SkeletonBlock width="55%" height={20} />
          <SkeletonBlock width="95%" height={14} style={styles.apart} />
          <SkeletonBlock width="70%" height={14} />
          <View style={styles.footer}>
            <SkeletonBlock width={20} height={20} radius={10} />
            <SkeletonBlock width={80} height={14} />
            <SkeletonBlock width={50} height={14} />
          </View>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, marginHorizontal: 12 },
  card: { borderRadius: 16, overflow: 'hidden' },
  behind: { position: 'absolute', left: 0, right: 0, transform: [{ scale: 0.95 }] },
  texts: { gap: 8, padding: 16 },
  apart: { marginTop: 2 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 12 },
});
