import type { RefObject } from 'react';
import { StyleSheet } from 'react-native';

import { SettingCard, SettingRow } from '@/components/channel/SettingRow';
import type { SubscriptionGroup } from '@/services/api/types/subscriptions';
import { useDeleteSubscriptionGroup } from '@/services/query/subscriptions';
import { toastFailure } from '@/shell/toast-failure';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import type { useConfirmDialog } from '@/ui/use-confirm-dialog';

interface GroupActionSheetProps {
  sheetRef: RefObject<BottomSheetModalHandle | null>;
  group?: SubscriptionGroup;
  confirm: ReturnType<typeof useConfirmDialog>['confirm'];
  onRename: (groupId: string) => void;
}

export function GroupActionSheet({ sheetRef, group, confirm, onRename }: GroupActionSheetProps) {
  const { mutateAsync: deleteGroup } = useDeleteSubscriptionGroup();

  const closeThen = async (act: (groupId: string) => void) => {
    await sheetRef.current?.dismiss();
    if (group) act(group.group_id);
  };

  const confirmDeletion = (groupId: string) =>
    confirm({
      title: '删除分组',
      message: '分组删除后，其中的频道将自动被移出，但不会取消订阅',
      confirmText: '删除分组',
      reverseStyle: true,
      onConfirm: () =>
        deleteGroup({ groupId }).catch((error) => toastFailure(error, '删除失败，请重试')),
    });

  return (
    <BottomSheetModal
      ref={sheetRef}
      label={group?.name}
      showCloseButton={false}
      contentContainerStyle={styles.content}
    >
      <SettingCard>
        <SettingRow label="修改名称" onPress={() => closeThen(onRename)} />
      </SettingCard>
      <SettingCard>
        <SettingRow label="删除分组" danger onPress={() => closeThen(confirmDeletion)} />
      </SettingCard>
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({ content: { gap: 12, paddingBottom: 24 } });
