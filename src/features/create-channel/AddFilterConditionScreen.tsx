import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useCreateChannelStore } from '@/components/channel/channel-draft';
import {
  createDefaultGroup,
  type FilterCondition,
  type FilterGroup,
} from '@/components/channel/filter-groups';
import { LogicDivider } from '@/components/channel/LogicDivider';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { FormScroll } from '@/ui/FormScroll';
import { HeaderAction } from '@/ui/HeaderAction';
import { IconSymbol } from '@/ui/IconSymbol';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SegmentedSwitch } from '@/ui/SegmentedSwitch';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';

import { CountedInput } from './CountedInput';
import {
  addCondition,
  addGroup,
  changeCondition,
  filledGroups,
  hasKeyword,
  MAX_CONDITIONS,
  MAX_GROUPS,
  removeCondition,
} from './filter-edits';
import { useBackToForm } from './use-back-to-form';

const FIELDS = [
  ['title', '文章标题'],
  ['content', '文章正文'],
] as const;
const OPERATORS = [
  ['include', '包含'],
  ['exclude', '不包含'],
] as const;

/** Edits a copy of the draft's keyword filter. The draft changes only when the user saves. */
export const AddFilterConditionScreen = remountOnAccountChange(AddFilterCondition);

function AddFilterCondition() {
  useTrackPageName('channel_management');
  const colors = useColors();
  const backToForm = useBackToForm();
  const [groups, setGroups] = useState<FilterGroup[]>(() => {
    const { filterConditions } = useCreateChannelStore.getState();
    return filterConditions.length > 0 ? filterConditions : [createDefaultGroup()];
  });

  const save = () => {
    useCreateChannelStore.getState().setFilterConditions(filledGroups(groups));
    backToForm();
  };

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        title="添加筛选条件"
        onBack={backToForm}
        rightElement={
          <HeaderAction
            label="保存"
            tone={hasKeyword(groups) ? undefined : 'text_disable'}
            onPress={save}
          />
        }
      />
      <FormScroll contentStyle={styles.groups}>
        {groups.map(({ id: groupId, conditions }, index) => (
          <View key={groupId} style={styles.groups}>
            {index > 0 && <LogicDivider word="或者" />}
            <View style={[styles.group, { backgroundColor: colors.bg_container }]}>
              {conditions.map((condition, conditionIndex) => (
                <View key={condition.id} style={styles.conditions}>
                  {conditionIndex > 0 && <LogicDivider word="并且" />}
                  <ConditionEditor
                    condition={condition}
                    onChange={(change) =>
                      setGroups((current) =>
                        changeCondition(current, groupId, condition.id, change),
                      )
                    }
                    onRemove={() =>
                      setGroups((current) => removeCondition(current, groupId, condition.id))
                    }
                  />
                </View>
              ))}
              {conditions.length < MAX_CONDITIONS && (
                <AddButton
                  word="并且"
                  onPress={() => setGroups((current) => addCondition(current, groupId))}
                />
              )}
            </View>
          </View>
        ))}
        {groups.length < MAX_GROUPS && (
          <AddButton word="或者" onPress={() => setGroups(addGroup)} />
        )}
      </FormScroll>
    </ThemedView>
  );
}

interface ConditionEditorProps {
  condition: FilterCondition;
  onChange: (change: Partial<FilterCondition>) => void;
  onRemove: () => void;
}

function ConditionEditor({ condition, onChange, onRemove }: ConditionEditorProps) {
  const colors = useColors();
  return (
    <View style={[styles.condition, { borderColor: colors.color_gray_4 }]}>
      <View style={[styles.row, styles.wrapping]}>
        <SegmentedSwitch
          options={FIELDS}
          value={condition.field}
          onChange={(field) => onChange({ field })}
          style={styles.field}
        />
        <SegmentedSwitch
          options={OPERATORS}
          value={condition.operator}
          onChange={(operator) => onChange({ operator })}
          style={styles.operator}
        />
      </View>
      <View style={styles.row}>
        <CountedInput
          accessibilityLabel="关键词"
          placeholder="在此输入关键词"
          value={condition.value}
          limit={20}
          onChangeText={(value) => onChange({ value })}
        />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="删除条件"
          hitSlop={10}
          onPress={blockingSecondTap(onRemove)}
        >
          <IconSymbol name="trash" size={16} color={colors.text_third} />
        </Pressable>
      </View>
    </View>
  );
}

function AddButton({ word, onPress }: { word: string; onPress: () => void }) {
  const accent = useAccent();
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={`添加“${word}”`}
      onPress={onPress}
      style={[styles.add, { borderColor: colors[accent] }]}
    >
      <IconSymbol name="plus" size={16} color={colors[accent]} />
      <ThemedText tone={accent} style={styles.addText}>
        {word}
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  groups: { gap: 16 },
  group: { gap: 12, padding: 12, borderRadius: 12 },
  conditions: { gap: 12 },
  condition: { gap: 10, padding: 10, borderWidth: 1, borderRadius: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wrapping: { flexWrap: 'wrap' },
  // The two switches wrap if they don't fit into one row.
  field: { flexGrow: 1, flexBasis: 146 },
  operator: { flexGrow: 1, flexBasis: 118 },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 38,
    borderWidth: 1,
    borderRadius: 12,
  },
  addText: { fontSize: 14, lineHeight: 20 },
});
