import { StyleSheet, View } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import type { FeedOrder } from './feed-filter';
import { SortPopover } from './SortPopover';

interface FeedToolbarProps {
  sortType: FeedOrder;
  filterCount: number;
  isSubscribedOnly: boolean;
  hasActiveFilter: boolean;
  /** Undefined until the first page has loaded. */
  total?: number;
  onSortChange: (order: FeedOrder) => void;
  onOpenFilter: () => void;
  onToggleSubscribedOnly: () => void;
}

/** Sort order, filters and article count of a topic's feed. */
export function FeedToolbar(props: FeedToolbarProps) {
  const { sortType, filterCount, isSubscribedOnly, hasActiveFilter, total } = props;
  const colors = useColors();
  const accent = useAccent();
  const filterTone = hasActiveFilter ? accent : 'text_second';
  const line = <View style={[styles.line, { backgroundColor: colors.border_secondary }]} />;

  return (
    <View style={[styles.bar, { backgroundColor: colors.bg_container }]}>
      <View style={styles.row}>
        <SortPopover value={sortType} onChange={props.onSortChange} />
        <View style={[styles.divider, { backgroundColor: colors.color_gray_4 }]} />
        <Touchable
          accessibilityRole="button"
          hitSlop={TOUCH_AREA}
          onPress={props.onOpenFilter}
          style={styles.filter}
        >
          <IconSymbol name="line.3.horizontal.decrease" size={18} color={colors[filterTone]} />
          <ThemedText tone={filterTone} style={styles.text}>
            {filterCount > 0 ? `筛选(${filterCount})` : '筛选'}
          </ThemedText>
        </Touchable>
        <Touchable
          role="checkbox"
          aria-checked={isSubscribedOnly}
          hitSlop={TOUCH_AREA}
          onPress={props.onToggleSubscribedOnly}
          {...spaceKeyProps(props.onToggleSubscribedOnly)}
          style={[
            styles.tag,
            isSubscribedOnly
              ? { borderColor: colors[accent], backgroundColor: colors.brand_color_1 }
              : { borderColor: 'transparent', backgroundColor: colors.color_gray_3 },
          ]}
        >
          <ThemedText tone={isSubscribedOnly ? accent : 'text_second'} style={styles.text}>
            我订阅的
          </ThemedText>
        </Touchable>
      </View>
      <View style={styles.count}>
        {line}
        {total !== undefined && (
          <>
            <ThemedText tone={isSubscribedOnly ? accent : 'text_third'} style={styles.total}>
              {`共${total}篇文章`}
            </ThemedText>
            {line}
          </>
        )}
      </View>
    </View>
  );
}

const TOUCH_AREA = { top: 10, right: 6, bottom: 10, left: 6 };

const styles = StyleSheet.create({
  bar: { gap: 8, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 30 },
  divider: { width: 1, height: 14 },
  filter: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  text: { fontSize: 14, lineHeight: 20 },
  tag: { paddingHorizontal: 10, paddingVertical: 3, borderWidth: 1, borderRadius: 15 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 18 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  total: { fontSize: 12, lineHeight: 18 },
});
