import { type ReactNode, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { LOADING, SkeletonBlock } from '@/components/cards/FeedSkeleton';
import { useColors } from '@/ui/theme';

const CHANNEL_HEIGHT = 72;
const CATEGORY_HEIGHT = 41;
const SECTION_HEIGHT = 250;

/** Repeats its children until they fill the height. The last one may be cut off. */
function RepeatToFill({ rowHeight, children }: { rowHeight: number; children: ReactNode }) {
  const [count, setCount] = useState(0);
  const measure = ({ nativeEvent }: LayoutChangeEvent) =>
    setCount(Math.ceil(nativeEvent.layout.height / rowHeight));
  return (
    <View onLayout={measure} style={styles.filled}>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={{ height: rowHeight }}>
          {children}
        </View>
      ))}
    </View>
  );
}

export function ChannelListSkeleton({ showSubTabRow = true }: { showSubTabRow?: boolean }) {
  return (
    <View {...LOADING} style={styles.filled}>
      {showSubTabRow && (
        <View style={styles.chips}>
          {[48, 64, 56, 48].map((width, index) => (
            <SkeletonBlock key={index} width={width} height={22} radius={8} />
          ))}
        </View>
      )}
      <RepeatToFill rowHeight={CHANNEL_HEIGHT}>
        <View style={styles.channel}>
          <SkeletonBlock width={46} height={46} radius={10} />
          <View style={styles.lines}>
            <SkeletonBlock width="55%" height={14} />
            <SkeletonBlock width="85%" height={12} />
            <SkeletonBlock width={70} height={10} />
          </View>
          <SkeletonBlock width={44} height={24} radius={12} />
        </View>
      </RepeatToFill>
    </View>
  );
}

function CategorySidebarSkeleton() {
  const colors = useColors();
  return (
    <View style={[styles.sidebar, { backgroundColor: colors.color_gray_3 }]}>
      <RepeatToFill rowHeight={CATEGORY_HEIGHT}>
        <SkeletonBlock
          width={52}
          height={13}
          style={{ ...styles.category, backgroundColor: colors.color_gray_5 }}
        />
      </RepeatToFill>
    </View>
  );
}

export const MoreChannelsSkeleton = () => (
  <View style={styles.more}>
    <CategorySidebarSkeleton />
    <View style={styles.list}>
      <ChannelListSkeleton />
    </View>
  </View>
);

/** Skeleton of one section, or with `fill` of enough sections to fill the height. */
export function FeaturedContentSkeleton({ fill = false }: { fill?: boolean }) {
  return (
    <View {...LOADING} style={fill && styles.filled}>
      {fill ? (
        <RepeatToFill rowHeight={SECTION_HEIGHT}>
          <FeaturedSection />
        </RepeatToFill>
      ) : (
        <FeaturedSection />
      )}
    </View>
  );
}

function FeaturedSection() {
  const { bg_container: backgroundColor } = useColors();
  const renderRow = (key: number) => (
    <View key={key} style={styles.collectionRow}>
      <SkeletonBlock width={46} height={46} radius={10} />
      <View style={styles.lines}>
        <SkeletonBlock width="55%" height={14} />
        <SkeletonBlock width="80%" height={12} />
      </View>
    </View>
  );
  return (
    <View style={styles.section}>
      <SkeletonBlock width={120} height={16} />
      <View style={styles.collections}>
        {[0, 1].map((card) => (
          <View key={card} style={[styles.collection, { backgroundColor }]}>
            {[0, 1, 2].map(renderRow)}
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  filled: { flex: 1, overflow: 'hidden' },
  chips: { flexDirection: 'row', gap: 8, paddingVertical: 12 },
  channel: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 6 },
  sidebar: { width: 83, borderTopRightRadius: 12, borderBottomRightRadius: 12, overflow: 'hidden' },
  category: { marginVertical: 14, alignSelf: 'center' },
  more: { flex: 1, flexDirection: 'row' },
  list: { flex: 1, paddingHorizontal: 12 },
  section: { paddingLeft: 16, paddingTop: 12, overflow: 'hidden' },
  collections: { flexDirection: 'row', gap: 12, marginTop: 12 },
  collection: { width: 320, gap: 12, padding: 12, borderRadius: 16 },
  collectionRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
