import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { LOADING, SkeletonBlock } from '@/components/cards/FeedSkeleton';
import { useColors } from '@/ui/theme';

type Kind = 'channel' | 'topic' | 'article' | (string & {});
type Line = [width: `${number}%`, height: number];

interface RowProps {
  picture: [side: number, radius: number];
  lines: Line[];
  gap: number;
  /** Centres the image vertically instead of aligning it with the first line. */
  isCentred?: boolean;
  space?: number;
  before?: ReactNode;
  after?: ReactNode;
  /** Shown below the lines. */
  foot?: ReactNode;
}

function Row({ picture, lines, gap, isCentred, space = 12, before, after, foot }: RowProps) {
  const [side, radius] = picture;
  return (
    <View style={[styles.row, { gap: space, padding: space }, isCentred && styles.centred]}>
      {before}
      <SkeletonBlock width={side} height={side} radius={radius} />
      <View style={[styles.lines, { gap }]}>
        {lines.map(([width, height], index) => (
          <SkeletonBlock key={index} width={width} height={height} />
        ))}
        {foot}
      </View>
      {after}
    </View>
  );
}

const Pill = () => <SkeletonBlock width={48} height={24} radius={12} />;
const Rank = () => <SkeletonBlock width={24} height={24} radius={6} />;

const ChannelItemSkeleton = () => (
  <Row
    picture={[56, 10]}
    lines={[
      ['60%', 15],
      ['85%', 13],
      ['50%', 12],
    ]}
    gap={2}
    isCentred
    after={<Pill />}
  />
);

const TopicItemSkeleton = () => (
  <Row
    picture={[56, 10]}
    lines={[
      ['55%', 15],
      ['80%', 13],
      ['45%', 12],
    ]}
    gap={4}
  />
);

const ArticleItemSkeleton = () => (
  <Row
    picture={[56, 8]}
    lines={[
      ['90%', 15],
      ['70%', 15],
    ]}
    gap={4}
    foot={
      <View style={[styles.meta, styles.articleMeta]}>
        <SkeletonBlock width={16} height={16} radius={8} />
        <SkeletonBlock width={60} height={12} />
        <SkeletonBlock width={40} height={12} />
      </View>
    }
  />
);

const HotListChannelCardSkeleton = () => (
  <Row
    picture={[48, 8]}
    lines={[
      ['60%', 14],
      ['80%', 14],
      ['40%', 10],
    ]}
    gap={2}
    space={8}
    isCentred
    before={<Rank />}
    after={<Pill />}
  />
);

const HotListTopicCardSkeleton = () => (
  <Row
    picture={[48, 10]}
    lines={[
      ['55%', 15],
      ['80%', 14],
    ]}
    gap={2}
    foot={
      <View style={styles.rankedMeta}>
        <SkeletonBlock width="50%" height={12} />
        <Rank />
      </View>
    }
  />
);

const HotListArticleCardSkeleton = () => (
  <Row
    picture={[48, 10]}
    lines={[
      ['90%', 15],
      ['60%', 15],
    ]}
    gap={2}
    foot={
      <View style={styles.rankedMeta}>
        <View style={[styles.meta, styles.close]}>
          <SkeletonBlock width={16} height={16} />
          <SkeletonBlock width={60} height={12} />
          <SkeletonBlock width={40} height={12} />
        </View>
        <Rank />
      </View>
    }
  />
);

const RESULT_SKELETONS = new Map<Kind, () => ReactNode>([
  ['channel', ChannelItemSkeleton],
  ['topic', TopicItemSkeleton],
]);
const RANKING_SKELETONS = new Map<Kind, () => ReactNode>([
  ['channel', HotListChannelCardSkeleton],
  ['topic', HotListTopicCardSkeleton],
]);

interface RowsProps {
  row: () => ReactNode;
  count: number;
}

const Rows = ({ row: Item, count }: RowsProps) =>
  Array.from({ length: count }, (_, index) => <Item key={index} />);

/** Skeleton for the first results of all kinds. */
export function SearchAllSkeleton() {
  const { bg_container: backgroundColor } = useColors();
  return (
    <View {...LOADING}>
      {[ChannelItemSkeleton, TopicItemSkeleton, ArticleItemSkeleton].map((row, index) => (
        <View key={index} style={[styles.card, styles.section, { backgroundColor }]}>
          <SkeletonBlock width={40} height={16} style={styles.title} />
          <Rows row={row} count={3} />
        </View>
      ))}
    </View>
  );
}

interface SearchTypedSkeletonProps {
  type: Kind;
  count?: number;
  style?: StyleProp<ViewStyle>;
}

/** Skeleton for a list of results. All types except "channel" and "topic" look like articles. */
export function SearchTypedSkeleton({ type, count = 6, style }: SearchTypedSkeletonProps) {
  const { bg_container: backgroundColor } = useColors();
  return (
    <View {...LOADING} style={[styles.card, styles.list, { backgroundColor }, style]}>
      <Rows row={RESULT_SKELETONS.get(type) ?? ArticleItemSkeleton} count={count} />
    </View>
  );
}

/** Skeleton for the rows of a ranking. */
export function HotListCardSkeleton({ type, count = 5 }: { type: Kind; count?: number }) {
  return (
    <View {...LOADING}>
      <Rows row={RANKING_SKELETONS.get(type) ?? HotListArticleCardSkeleton} count={count} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  centred: { alignItems: 'center' },
  lines: { flex: 1 },
  meta: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  articleMeta: { marginTop: 4 },
  close: { gap: 4 },
  rankedMeta: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 2,
  },
  card: { borderRadius: 12, overflow: 'hidden' },
  section: { marginHorizontal: 16, marginTop: 12 },
  title: { marginTop: 12, marginLeft: 12 },
  list: { margin: 16 },
});
