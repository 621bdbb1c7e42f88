import { ActivityIndicator, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadFailed } from '@/components/loading/LoadFailed';
import { spaceKeyProps } from '@/platform/text/space-key';
import type { CollectionTag, TagId } from '@/services/api/types/collections';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

import { TagField } from './TagField';
import type { useTagChoice } from './use-tag-choice';

interface TagPickerProps {
  choice: ReturnType<typeof useTagChoice>;
  onDone?: (tagIds: TagId[]) => Promise<void>;
}

/** The content of the add-tag sheet. */
export function TagPicker({ choice, onDone }: TagPickerProps) {
  const accent = useAccent();
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const { selectedIds, isSearch, shown } = choice;
  const submission = useScreenTask();
  const count = selectedIds.length;
  const canAdd = count > 0 && !choice.isCreating;

  const submit = () =>
    submission.run(async () => {
      // If `onDone` rejects, it has shown an error message itself, and the sheet stays open.
      await onDone?.(selectedIds).catch(() => {});
    });

  return (
    <View
      style={[
        styles.panel,
        { height: height * 0.6, paddingBottom: 32 + bottom, backgroundColor: colors.bg_default },
      ]}
    >
      <View style={[styles.grabBar, { backgroundColor: colors.color_gray_5 }]} />
      <View style={styles.header}>
        <ThemedText role="heading" style={styles.title}>
          添加标签
        </ThemedText>
        <Touchable
          accessibilityRole="button"
          disabled={!canAdd || submission.busy}
          onPress={submit}
          hitSlop={8}
          style={styles.done}
        >
          {submission.busy ? (
            <ActivityIndicator size="small" color={colors.brand_color_6} />
          ) : (
            <ThemedText
              style={[styles.doneLabel, { color: canAdd ? colors[accent] : colors.text_third }]}
            >
              {count > 0 ? `  添加(${count})` : '完成'}
            </ThemedText>
          )}
        </Touchable>
      </View>
      <TagField choice={choice} />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.body}
      >
        {choice.isLoading ? (
          <ActivityIndicator size="small" color={colors.brand_color_6} style={styles.loading} />
        ) : choice.isMissing ? (
          <LoadFailed onRetry={choice.reload} />
        ) : isSearch && shown.length === 0 ? (
          <ThemedText tone="text_second" style={styles.note}>
            无相关搜索结果
          </ThemedText>
        ) : (
          <>
            <ThemedText tone="text_second" style={styles.section}>
              {isSearch ? '搜索结果' : '最近创建'}
            </ThemedText>
            <View style={isSearch ? styles.rows : styles.grid}>
              {shown.map((tag) => (
                <Tag
                  key={tag.id}
                  tag={tag}
                  isRow={isSearch}
                  isSelected={selectedIds.includes(tag.id)}
                  onPress={() => choice.toggle(tag.id)}
                />
              ))}
            </View>
          </>
        )}
        {choice.canCreate && (
          <Touchable
            accessibilityRole="button"
            disabled={choice.isCreating}
            onPress={choice.create}
            style={[styles.create, { backgroundColor: colors.bg_container }]}
          >
            {choice.isCreating ? (
              <ActivityIndicator size="small" color={colors.brand_color_6} />
            ) : (
              <ThemedText>{`创建 "${choice.name}"`}</ThemedText>
            )}
          </Touchable>
        )}
      </ScrollView>
    </View>
  );
}

interface TagProps {
  tag: CollectionTag;
  /** Shows the tag as a full-width row with an icon, as in search results. */
  isRow: boolean;
  isSelected: boolean;
  onPress: () => void;
}

function Tag({ tag, isRow, isSelected, onPress }: TagProps) {
  const colors = useColors();
  return (
    <Touchable
      role="checkbox"
      aria-checked={isSelected}
      onPress={onPress}
      {...spaceKeyProps(onPress)}
      style={[
        isRow ? styles.row : styles.cell,
        { backgroundColor: isSelected ? colors.brand_color_6 : colors.bg_container },
      ]}
    >
      {isRow && (
        <IconSymbol
          name="tag"
          size={20}
          color={isSelected ? colors.text_white : colors.text_first}
        />
      )}
      <ThemedText
        numberOfLines={1}
        style={[styles.tagName, { color: isSelected ? colors.text_white : colors.text_second }]}
      >
        {tag.name}
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  panel: {
    flexShrink: 1,
    paddingHorizontal: 16,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
  },
  grabBar: { alignSelf: 'center', width: 36, height: 4, marginTop: 8, borderRadius: 2 },
  header: { height: 48, justifyContent: 'center' },
  title: { ...FontWeights.semibold, fontSize: 15, textAlign: 'center' },
  done: { position: 'absolute', right: 0, minWidth: 60, alignItems: 'flex-end' },
  doneLabel: FontWeights.medium,
  body: { flex: 1, marginTop: 16 },
  loading: { marginTop: 24 },
  note: { fontSize: 14, lineHeight: 20, marginTop: 8, textAlign: 'center' },
  section: { ...FontWeights.medium, fontSize: 14, lineHeight: 20, marginBottom: 12 },
  rows: { gap: 8 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 12,
  },
  cell: {
    width: '31%',
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 18,
  },
  tagName: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
  create: { alignItems: 'center', marginTop: 12, padding: 14, borderRadius: 12 },
});
