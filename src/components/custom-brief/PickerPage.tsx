import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import { BackButton } from '@/ui/BackButton';
import { useAccent } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { CheckDot, SheetButton } from './sheet-kit';
import { SheetFooter } from './SheetFooter';

export interface PickerProps {
  selected: string[];
  /** Called on each tap. Going back doesn't undo the selection. */
  onChange: (selected: string[]) => void;
  onDone: () => void;
  onBack: () => void;
}

interface PickerPageProps {
  title: string;
  count: number;
  /** Undefined when the list is empty. */
  allToggle?: { isOn: boolean; onPress: () => void };
  onDone: () => void;
  onBack: () => void;
  children: ReactNode;
}

/** Header and footer shared by the channel picker and the group picker. */
export function PickerPage({ title, count, allToggle, onDone, onBack, children }: PickerPageProps) {
  const accent = useAccent();
  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <BackButton onPress={onBack} size={22} style={styles.back} />
        <ThemedText numberOfLines={1} style={styles.title}>
          {title}
        </ThemedText>
        <ThemedText tone={accent} style={styles.count}>{`已选 ${count} 个`}</ThemedText>
        {allToggle && (
          <Touchable accessibilityRole="button" hitSlop={8} onPress={allToggle.onPress}>
            <ThemedText tone="text_second" style={styles.count}>
              {allToggle.isOn ? '取消全选' : '全选'}
            </ThemedText>
          </Touchable>
        )}
      </View>
      {children}
      <SheetFooter>
        <SheetButton label={`确定（${count} 个）`} onPress={onDone} />
      </SheetFooter>
    </View>
  );
}

interface PickerRowProps {
  isOn: boolean;
  onPress: () => void;
  children: ReactNode;
}

export function PickerRow({ isOn, onPress, children }: PickerRowProps) {
  return (
    <Touchable
      role="checkbox"
      aria-checked={isOn}
      onPress={onPress}
      {...spaceKeyProps(onPress)}
      style={styles.row}
    >
      {children}
      <CheckDot on={isOn} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 44,
    paddingHorizontal: 18,
  },
  back: { marginLeft: -6 },
  title: { flex: 1, fontSize: 18, lineHeight: 26, fontWeight: '800' },
  count: { fontSize: 13, lineHeight: 20, fontWeight: '600' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56 },
});
