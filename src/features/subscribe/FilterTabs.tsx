import { StyleSheet, View } from 'react-native';

import type { ReadFilter } from '@/services/query/feed';
import { SegmentedSwitch } from '@/ui/SegmentedSwitch';

const TABS: (readonly [ReadFilter, string])[] = [
  ['all', '全部'],
  ['unread', '未读'],
];

interface FilterTabsProps {
  activeFilter?: ReadFilter;
  onFilterChange: (filter: ReadFilter) => void;
}

/** Floating switch between all articles and unread ones. */
export function FilterTabs({ activeFilter, onFilterChange }: FilterTabsProps) {
  return (
    <View style={styles.bar}>
      <SegmentedSwitch
        role="tab"
        options={TABS}
        value={activeFilter}
        onChange={onFilterChange}
        raisedColor="bg_modal"
        style={styles.capsule}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 8,
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  capsule: { width: 136, boxShadow: '0 2px 8px rgba(0, 0, 0, 0.12)' },
});
