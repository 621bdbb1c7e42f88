import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import { UserSubscribeSortType } from '@/services/api/types/subscriptions';
import { ChoiceList } from '@/ui/ChoiceList';
import { useBlockSecondTapOnClose } from '@/ui/DoubleTapGuard';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { useBackButton } from '@/ui/use-back-button';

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

/** Sort order and filters of the subscriptions. The sort menu opens on top of the list below. */
export function FilterBar({
  order,
  onOrderChange,
  filter,
  onFilterChange,
  disabled,
}: FilterBarProps) {
  const colors = useColors();
  const accent = useAccent();
  const [isMenuOpen, setMenuOpen] = useState(false);
  const closeMenu = () => setMenuOpen(false);
  useBackButton(isMenuOpen, closeMenu);
  useBlockSecondTapOnClose(isMenuOpen);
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
    <>
      <View style={[styles.bar, disabled && styles.disabled]}>
        <Pressable
          accessibilityRole="button"
          aria-expanded={isMenuOpen}
          disabled={disabled}
          hitSlop={8}
          onPress={() => setMenuOpen(true)}
          style={styles.order}
        >
          <ThemedText style={styles.text}>
            {ORDERS.find(({ value }) => value === order)?.label}
          </ThemedText>
          <IconSymbol name="arrowtriangle.down.fill" size={18} color={colors.text_second} />
        </Pressable>
        <View style={[styles.divider, { backgroundColor: colors.color_gray_4 }]} />
        {renderChip('特别关注', attention, { attention: !attention, grouping })}
        {renderGroupingChip('已分组', 'grouped')}
        {renderGroupingChip('未分组', 'ungrouped')}
      </View>
      {isMenuOpen && (
        <View style={styles.layer}>
          <Pressable accessible={false} onPress={closeMenu} style={StyleSheet.absoluteFill} />
          <View
            style={[
              styles.menu,
              { backgroundColor: colors.bg_modal, borderColor: colors.border_secondary },
            ]}
          >
            <ChoiceList
              options={ORDERS}
              value={order}
              onChoose={(next) => {
                closeMenu();
                onOrderChange(next);
              }}
              textStyle={styles.text}
            />
          </View>
        </View>
      )}
    </>
  );
}

const BAR_HEIGHT = 44;

const styles = StyleSheet.create({
  bar: {
    height: BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  disabled: { opacity: 0.4 },
  order: { flexDirection: 'row', alignItems: 'center' },
  text: { fontSize: 13, lineHeight: 18 },
  divider: { width: 1, height: 14 },
  chip: { paddingHorizontal: 8, paddingVertical: 4, borderWidth: 1, borderRadius: 1000 },
  layer: { ...StyleSheet.absoluteFill, zIndex: 2 },
  menu: {
    position: 'absolute',
    top: BAR_HEIGHT,
    left: 16,
    width: 140,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 12,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12)',
  },
});
