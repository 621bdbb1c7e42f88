import { StyleSheet, View, type DimensionValue, type ViewStyle } from 'react-native';

import { useColors } from '@/ui/theme';

import type { FeedViewStyle } from './card-analytics';
import { spaceBelowCard } from './stack-motion';

type BlockProps = {
  width: DimensionValue;
  height: number;
  radius?: number;
  style?: ViewStyle;
};

export function SkeletonBlock({ width, height, radius = 4, style }: BlockProps) {
  const { color_gray_3: backgroundColor } = useColors();
  return <View style={[{ width, height, borderRadius: radius, backgroundColor }, style]} />;
}

const Avatar = ({ size }: { size: number }) => (
  <SkeletonBlock width={size} height={size} radius={size / 2} />
);

type FeedSkeletonProps = {
  viewStyle?: FeedViewStyle;
  /** Height available for the stack of large cards. */
  containerHeight?: number;
};

/**
 * Props for a skeleton's root view. With `collapsable` on, Android could flatten the view and lose
 * its label.
 */
export const LOADING = {
  collapsable: false,
  accessibilityRole: 'progressbar',
  accessibilityLabel: '加载中',
} as const;

/** A static skeleton in the shape of the feed. */
export function FeedSkeleton({ viewStyle = 'list', containerHeight }: FeedSkeletonProps) {
  const colors = useColors();
  if (viewStyle === 'large' && containerHeight) return <StackSkeleton height={containerHeight} />;
  return (
    <View {...LOADING} style={[styles.page, { backgroundColor: colors.bg_default }]}>
      <View style={[styles.header, { backgroundColor: colors.bg_modal }]}>
        <SkeletonBlock width={60} height={14} />
        <SkeletonBlock width={1} height={14} />
        <SkeletonBlock width={100} height={12} />
        <SkeletonBlock width={82} height={24} radius={12} style={styles.atEnd} />
      </View>
      {viewStyle === 'medium' ? (
        [0, 1, 2].map((card) => <MediumCard key={card} />)
      ) : (
        <View style={{ backgroundColor: colors.bg_modal }}>
          {[0, 1, 2, 3, 4, 5].map((row) => (
            <Row key={row} />
          ))}
        </View>
      )}
    </View>
  );
}

const Row = () => (
  <View style={styles.row}>
    <View style={styles.rowTexts}>
      <View style={styles.lines}>
        <SkeletonBlock width="90%" height={16} />
        <SkeletonBlock width="60%" height={16} />
      </View>
      <View style={styles.meta}>
        <Avatar size={14} />
        <SkeletonBlock width={60} height={12} />
        <SkeletonBlock width={40} height={12} />
      </View>
    </View>
    <SkeletonBlock width={70} height={70} radius={8} />
  </View>
);

function MediumCard() {
  const { bg_container: backgroundColor } = useColors();
  return (
    <View style={[styles.mediumCard, { backgroundColor }]}>
      <SkeletonBlock width="100%" height={170} radius={0} />
      <View style={[styles.cardBody, styles.lines]}>
        <SkeletonBlock width="80%" height={16} />
        <SkeletonBlock width="55%" height={16} />
        <View style={[styles.meta, styles.mediumFooter]}>
          <Avatar size={20} />
          <SkeletonBlock width={80} height={12} />
          <SkeletonBlock width={50} height={12} />
        </View>
      </View>
    </View>
  );
}

/** A static skeleton in the shape of a card stack. */
export function StackSkeleton({ height, peek }: { height: number; peek?: number }) {
  const { bg_container: backgroundColor } = useColors();
  const card = [styles.largeCard, { height: height - spaceBelowCard(peek), backgroundColor }];
  return (
    <View style={[styles.stack, { height }]}>
      <View style={[card, styles.backCard]} />
      <View style={card}>
        <SkeletonBlock width="100%" height={190} radius={0} />
        <View style={[styles.cardBody, styles.largeLines]}>
          <SkeletonBlock width="80%" height={20} style={styles.closer} />
          <SkeletonBlock width="55%" height={20} />
          <SkeletonBlock width="95%" height={14} />
          <SkeletonBlock width="70%" height={14} />
          <View style={[styles.meta, styles.largeFooter]}>
            <Avatar size={20} />
            <SkeletonBlock width={80} height={14} />
            <SkeletonBlock width={50} height={14} />
          </View>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
  },
  atEnd: { marginLeft: 'auto' },
  row: { flexDirection: 'row', gap: 16, height: 115, paddingHorizontal: 16, paddingTop: 20 },
  rowTexts: { flex: 1, justifyContent: 'space-between', paddingBottom: 12 },
  lines: { gap: 8 },
  meta: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  mediumCard: { marginHorizontal: 12, marginVertical: 8, borderRadius: 20, overflow: 'hidden' },
  cardBody: { paddingHorizontal: 16, paddingTop: 16, paddingBottom: 12 },
  mediumFooter: { gap: 8, marginTop: 8 },
  stack: { flex: 1, overflow: 'hidden' },
  largeCard: { position: 'absolute', left: 12, right: 12, borderRadius: 16, overflow: 'hidden' },
  backCard: { transform: [{ scale: 0.95 }] },
  largeLines: { gap: 10 },
  closer: { marginBottom: -2 },
  largeFooter: { gap: 8, marginTop: 10 },
});
