import { Pressable, StyleSheet, View } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import { UserSubscribeSortType } from '@/services/api/types/subscriptions';
import { ChoiceMenu } from '@/ui/ChoiceMenu';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import type { SubscriptionListFilter } from './subscription-list';

const { RecentlyUpdated, RecentlySubscribed } = UserSubscribeSortType;

const ORDERS = [
  { value: RecentlyUpdated, label: '最近更新' },
  { value: RecentlySubscribed, label: '最近订阅' },
];

interface FilterBarProps {
  order: UserSubscribeSortType;
  onOrderChange: (order: UserSubscribeSortType) => void;
  filter: SubscriptionListFilter;
  onFilterChange: (filter: SubscriptionListFilter) => void;
  disabled: boolean;
}

/** Sort order and filters of the subscriptions. */
export function FilterBar({
  order,
  onOrderChange,
  filter,
  onFilterChange,
  disabled,
}: FilterBarProps) {
  const colors = useColors();
  const accent = useAccent();
  const { attention, grouping } = filter;

  const renderChip = (label: string, isActive: boolean, next: SubscriptionListFilter) => (
    <Pressable
      role="checkbox"
      aria-checked={isActive}
      disabled={disabled}
      hitSlop={6}
      onPress={() => onFilterChange(next)}
      {...spaceKeyProps(() => disabled || onFilterChange(next))}
      style={[
        styles.chip,
        isActive
          ? { borderColor: colors[accent], backgroundColor: colors.brand_color_1 }
          : { borderColor: colors.color_gray_4 },
      ]}
    >
      <ThemedText tone={isActive ? accent : 'text_second'} style={styles.text}>
        {label}
      </ThemedText>
    </Pressable>
  );
  const renderGroupingChip = (label: string, kind: 'grouped' | 'ungrouped') =>
    renderChip(label, grouping === kind, {
      attention,
      grouping: grouping === kind ? undefined : kind,
    });

  return (
    <View style={[styles.bar, disabled && styles.disabled]}>
      <ChoiceMenu
        options={ORDERS}
        value={order}
        onChange={onOrderChange}
        disabled={disabled}
        textStyle={styles.text}
      />
      <View style={[styles.divider, { backgroundColor: colors.color_gray_4 }]} />
      {renderChip('特别关注', attention, { attention: !attention, grouping })}
      {renderGroupingChip('已分组', 'grouped')}
      {renderGroupingChip('未分组', 'ungrouped')}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  disabled: { opacity: 0.4 },
  text: { fontSize: 13, lineHeight: 18 },
  divider: { width: 1, height: 14 },
  chip: { paddingHorizontal: 8, paddingVertical: 4, borderWidth: 1, borderRadius: 1000 },
});
