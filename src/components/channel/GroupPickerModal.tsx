import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { LoadFailed } from '@/components/loading/LoadFailed';
import type { SubscriptionGroup } from '@/services/api/types/subscriptions';
import { refresh } from '@/services/query/cache-patches';
import { queryKeys } from '@/services/query/keys';
import {
  useMoveSubscriptionGroup,
  useSubscriptionGroups,
  useUpsertSubscriptionGroup,
} from '@/services/query/subscriptions';
import { toastFailure } from '@/shell/toast-failure';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { SheetScrollView } from '@/ui/sheet-parts';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

import { countAfterAdding, targetGroup } from './group-choice';
import { GroupIcon } from './GroupIcon';
import { GroupNameDialog } from './GroupNameDialog';

interface GroupPickerModalProps {
  open: boolean;
  /** The channels to move, or to put into the new group. */
  channelIds: string[];
  /** Shows only the dialog that creates a group. */
  createOnly?: boolean;
  /** Shows only the dialog that renames this group. */
  renameGroupId?: string;
  /** Opens the dialog for a new group's name first. */
  focusCreate?: boolean;
  onClose: () => void;
  /** Called after a successful change, just before `onClose`. */
  onSaved?: () => void;
}

/** Moves channels into a group or out of all groups, and creates and renames groups. */
export function GroupPickerModal({ open, ...picker }: GroupPickerModalProps) {
  return open ? <OpenPicker {...picker} /> : null;
}

function OpenPicker({
  channelIds,
  createOnly = false,
  renameGroupId,
  focusCreate = false,
  onClose,
  onSaved,
}: Omit<GroupPickerModalProps, 'open'>) {
  const colors = useColors();
  const accent = useAccent();
  const hasSheet = !createOnly && !renameGroupId;
  const sheet = useRef<BottomSheetModalHandle>(null);
  /** True while the sheet closes only to show the name dialog, so `onClose` must not be called. */
  const isOpeningNameDialog = useRef(false);
  const groupList = useSubscriptionGroups();
  const move = useMoveSubscriptionGroup();
  const upsert = useUpsertSubscriptionGroup();
  const client = useQueryClient();
  const task = useScreenTask();
  const [isNaming, setNaming] = useState(!hasSheet || focusCreate);
  /** Null if the user has removed the channels from their group; undefined before any choice. */
  const [chosen, setChosen] = useState<string | null>();

  const { data: groups, isFetching, refetch } = groupList;
  // Saving is disabled until the list has been refetched: with an old list, the preselected group
  // may be wrong, and saving would move the channels there.
  const [openedAt] = useState(Date.now);
  const isCurrent = groups !== undefined && groupList.dataUpdatedAt >= openedAt;
  const target = targetGroup(groups ?? [], channelIds, chosen);
  const groupToRename = groups?.find((group) => group.group_id === renameGroupId);

  const start = useEffectEvent(() => {
    void refetch();
    if (hasSheet && !focusCreate) sheet.current?.present();
  });
  useEffect(() => start(), []);

  const wantedId = renameGroupId ?? chosen;
  /** Another device has deleted the group that the user wants to rename or to fill. */
  const isDeleted =
    isCurrent && Boolean(wantedId) && !groups.some(({ group_id }) => group_id === wantedId);
  const handleDeleted = useEffectEvent(() => {
    toast.text('该分组已被删除');
    // The dialog was opened from a list that still contains the group.
    refresh(client, queryKeys.subscriptions.all);
    if (renameGroupId) onClose();
  });
  useEffect(() => {
    if (isDeleted) handleDeleted();
  }, [isDeleted]);
  const canSave = isCurrent && !isDeleted;

  const handleSave = () => {
    if (!canSave) return;
    task.run(async (isUnmounted) => {
      try {
        await move.mutateAsync({ channelIds, dstGroupId: target ?? '' });
      } catch (error) {
        toastFailure(error);
        return;
      }
      toast.text('设置分组成功');
      if (isUnmounted()) return;
      onSaved?.();
      await sheet.current?.dismiss();
    });
  };

  /** Creates a group, or renames the one with `renameGroupId`. */
  const createNewGroup = (name: string) =>
    task.run(async (isUnmounted) => {
      try {
        await upsert.mutateAsync({
          groupId: renameGroupId ?? '',
          name,
          channelIds: renameGroupId ? [] : channelIds,
        });
      } catch (error) {
        const message = renameGroupId ? '重命名失败，请重试' : '创建分组失败，请重试';
        toastFailure(error, message);
        return;
      }
      if (isUnmounted()) return;
      onSaved?.();
      onClose();
    });

  const startNaming = async () => {
    isOpeningNameDialog.current = true;
    await sheet.current?.dismiss();
    isOpeningNameDialog.current = false;
    setNaming(true);
  };
  const stopNaming = () => {
    if (!hasSheet) return onClose();
    setNaming(false);
    sheet.current?.present();
  };

  return (
    <>
      <BottomSheetModal
        ref={sheet}
        label="移动至分组"
        onDismiss={() => {
          if (!isOpeningNameDialog.current) onClose();
        }}
        enableDynamicSizing={false}
        snapPoints={SNAP_POINTS}
        topInset={48}
        showCloseButton={false}
        contentContainerStyle={styles.content}
      >
        <View style={styles.header}>
          <Pressable
            accessibilityRole="button"
            hitSlop={12}
            onPress={() => void sheet.current?.dismiss()}
            style={styles.side}
          >
            <ThemedText tone="text_second">取消</ThemedText>
          </Pressable>
          <ThemedText style={styles.title}>移动至分组</ThemedText>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="保存"
            aria-busy={task.busy}
            disabled={!canSave || task.busy}
            hitSlop={12}
            onPress={handleSave}
            style={[styles.side, styles.right]}
          >
            {task.busy || (groups && !isCurrent && isFetching) ? (
              <ActivityIndicator size="small" color={colors.brand_color_6} />
            ) : (
              <ThemedText tone={canSave ? accent : 'text_disable'}>保存</ThemedText>
            )}
          </Pressable>
        </View>
        <SheetScrollView contentContainerStyle={styles.list}>
          {!groups && isFetching && (
            <ActivityIndicator color={colors.brand_color_6} style={styles.waiting} />
          )}
          {!isCurrent && !isFetching && <LoadFailed onRetry={refetch} style={styles.waiting} />}
          {groups?.map((group) => {
            const isTarget = group.group_id === target;
            return (
              <TargetRow
                key={group.group_id}
                group={group}
                isTarget={isTarget}
                count={countAfterAdding(group, isTarget ? channelIds : [])}
                onToggle={() => setChosen(isTarget ? null : group.group_id)}
              />
            );
          })}
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="创建并移入新分组"
            disabled={task.busy}
            onPress={() => void startNaming()}
            style={styles.row}
          >
            <View style={[styles.plus, { backgroundColor: colors.color_gray_3 }]}>
              <ThemedText tone="text_third" style={styles.plusSign}>
                +
              </ThemedText>
            </View>
            <ThemedText style={styles.name}>创建并移入新分组</ThemedText>
          </Touchable>
        </SheetScrollView>
      </BottomSheetModal>
      <GroupNameDialog
        // Reset the typed name each time the dialog opens.
        key={String(isNaming)}
        visible={isNaming}
        oldName={groupToRename?.name}
        busy={task.busy}
        onCancel={stopNaming}
        onForcedClose={onClose}
        onDone={createNewGroup}
      />
    </>
  );
}

interface TargetRowProps {
  group: SubscriptionGroup;
  isTarget: boolean;
  count: number;
  onToggle: () => void;
}

function TargetRow({ group, isTarget, count, onToggle }: TargetRowProps) {
  const accent = useAccent();
  const label = isTarget ? '移出' : '移入';
  const tone = isTarget ? 'error_color_5' : accent;
  return (
    <View style={styles.row}>
      <GroupIcon group={group} />
      <View style={styles.texts}>
        <ThemedText numberOfLines={1} style={styles.name}>
          {group.name}
        </ThemedText>
        <ThemedText tone="text_third" style={styles.count}>{`${count} 个频道`}</ThemedText>
      </View>
      <Button
        label={label}
        accessibilityLabel={`${label}${group.name}`}
        variant="outlined"
        size="small"
        color={tone}
        labelTone={tone}
        onPress={onToggle}
      />
    </View>
  );
}

const SNAP_POINTS = ['60%', '90%'];

const styles = StyleSheet.create({
  content: { paddingBottom: 0 },
  header: { flexDirection: 'row', alignItems: 'center', height: 40 },
  side: { minWidth: 56 },
  right: { alignItems: 'flex-end' },
  title: { ...FontWeights.semibold, flex: 1, textAlign: 'center' },
  list: { paddingVertical: 8 },
  waiting: { minHeight: 96 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 70 },
  texts: { flex: 1, gap: 2 },
  name: { ...FontWeights.medium, fontSize: 15, lineHeight: 22 },
  count: { fontSize: 12, lineHeight: 18 },
  plus: {
    width: 50,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
  plusSign: { fontSize: 24, lineHeight: 30 },
});
