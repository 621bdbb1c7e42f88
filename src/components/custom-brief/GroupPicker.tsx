import { StyleSheet, View } from 'react-native';

import type { SubscriptionGroup } from '@/services/api/types/subscriptions';
import { SheetScrollView } from '@/ui/sheet-parts';
import { ThemedText } from '@/ui/ThemedText';

import { hasAll, toggled } from './picker-choice';
import { PickerPage, PickerRow, type PickerProps } from './PickerPage';

export function GroupPicker({
  groups,
  selected,
  onChange,
  onDone,
  onBack,
}: PickerProps & { groups: SubscriptionGroup[] }) {
  const ids = groups.map(({ group_id }) => group_id);
  const isOn = hasAll(selected, ids);
  return (
    <PickerPage
      title="选择分组"
      count={selected.length}
      // `onChange([])` also removes the ids of deleted groups.
      allToggle={groups.length > 0 ? { isOn, onPress: () => onChange(isOn ? [] : ids) } : undefined}
      onDone={onDone}
      onBack={onBack}
    >
      <SheetScrollView
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.rows}
      >
        {groups.map(({ group_id, name, channels }) => (
          <PickerRow
            key={group_id}
            isOn={selected.includes(group_id)}
            onPress={() => onChange(toggled(selected, group_id))}
          >
            <View style={styles.texts}>
              <ThemedText numberOfLines={1} style={styles.name}>
                {name}
              </ThemedText>
              <ThemedText tone="text_third" style={styles.size}>
                {`${channels?.length ?? 0} 个频道`}
              </ThemedText>
            </View>
          </PickerRow>
        ))}
      </SheetScrollView>
    </PickerPage>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  rows: { paddingVertical: 8, paddingHorizontal: 18 },
  texts: { flex: 1, gap: 2, paddingVertical: 8 },
  name: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  size: { fontSize: 12, lineHeight: 18 },
});
