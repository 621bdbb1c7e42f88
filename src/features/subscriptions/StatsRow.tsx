import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { SelectionMark } from './SelectionMark';

interface StatsRowProps {
  /** How many channels and groups match the filter; empty without a filter. */
  text: string;
  isEditing: boolean;
  isAllSelected: boolean;
  disabled: boolean;
  onEdit: (isOn: boolean) => void;
  onSelectAll: () => void;
  onCreateGroup: () => void;
}

export function StatsRow({
  text,
  isEditing,
  isAllSelected,
  disabled,
  onEdit,
  onSelectAll,
  onCreateGroup,
}: StatsRowProps) {
  const colors = useColors();
  const control = (
    label: string,
    icon: ReactNode,
    onPress: () => void,
    state?: { role: 'checkbox'; 'aria-checked': boolean },
  ) => (
    <Touchable
      role="button"
      {...state}
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      {...(state && spaceKeyProps(() => disabled || onPress()))}
      style={styles.control}
      pressedOpacity={0.6}
    >
      {icon}
      <ThemedText tone="text_second" style={styles.text}>
        {label}
      </ThemedText>
    </Touchable>
  );
  const icon = { size: 16, color: colors.text_second };

  return (
    <View style={styles.row}>
      <ThemedText tone="text_third" numberOfLines={2} style={[styles.text, styles.stats]}>
        {text}
      </ThemedText>
      {isEditing ? (
        <>
          {control('全选', <SelectionMark isSelected={isAllSelected} size={16} />, onSelectAll, {
            role: 'checkbox',
            'aria-checked': isAllSelected,
          })}
          {control('退出', <IconSymbol name="rectangle.portrait.and.arrow.right" {...icon} />, () =>
            onEdit(false),
          )}
        </>
      ) : (
        <>
          {control('多选', <IconSymbol name="checklist" {...icon} />, () => onEdit(true))}
          <View style={[styles.divider, { backgroundColor: colors.color_gray_4 }]} />
          {control('创建分组', <IconSymbol name="folder.badge.plus" {...icon} />, onCreateGroup)}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
  },
  stats: { flex: 1 },
  text: { fontSize: 12, lineHeight: 16 },
  control: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  divider: { width: 1, height: 12 },
});
