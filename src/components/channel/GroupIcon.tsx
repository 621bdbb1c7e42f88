import { StyleSheet, View } from 'react-native';

import type { SubscriptionGroup } from '@/services/api/types/subscriptions';
import { FallbackImage } from '@/ui/FallbackImage';
import { useColors } from '@/ui/theme';

type Position = [left: number, top: number];

const MOSAICS: Record<number, { size: number; positions: Position[] }> = {
  1: { size: 42, positions: [[3, 3]] },
  2: {
    size: 20,
    positions: [
      [3, 14],
      [25, 14],
    ],
  },
  3: {
    size: 20,
    positions: [
      [14, 3],
      [3, 25],
      [25, 25],
    ],
  },
  4: {
    size: 20,
    positions: [
      [3, 3],
      [25, 3],
      [3, 25],
      [25, 25],
    ],
  },
};

/** Up to four channel images of a group, or the group's own image if it has no channels. */
export function GroupIcon({ group }: { group: SubscriptionGroup }) {
  const colors = useColors();
  const channels = group.channels?.slice(0, 4) ?? [];
  const { size = 0, positions = [] } = MOSAICS[channels.length] ?? {};
  return (
    <View
      style={[
        styles.tile,
        { backgroundColor: colors.color_gray_1, borderColor: colors.color_gray_3 },
      ]}
    >
      {channels.length === 0 && <FallbackImage uri={group.surface_url} style={styles.whole} />}
      {positions.map(([left, top], index) => (
        <FallbackImage
          key={channels[index]?.channel_id}
          uri={channels[index]?.surface_url}
          style={[styles.part, { left, top, width: size, height: size }]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { width: 50, height: 50, borderWidth: 1, borderRadius: 12, overflow: 'hidden' },
  whole: { width: 48, height: 48, borderRadius: 12 },
  part: { position: 'absolute', borderRadius: 4 },
});
