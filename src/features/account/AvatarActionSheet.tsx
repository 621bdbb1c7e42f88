import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface AvatarActionSheetProps {
  avatarActionsRef: RefObject<BottomSheetModalHandle | null>;
  isUpdatingAvatar: boolean;
  onTakePhoto: () => void;
  onPickFromAlbum: () => void;
  onUseDefaultAvatar: () => void;
  onCancel: () => void;
}

export function AvatarActionSheet({
  avatarActionsRef,
  isUpdatingAvatar,
  onTakePhoto,
  onPickFromAlbum,
  onUseDefaultAvatar,
  onCancel,
}: AvatarActionSheetProps) {
  const colors = useColors();
  const line = { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.color_gray_4 };
  const renderButton = (label: string, onPress: () => void, withLine = false) => (
    <Touchable
      accessibilityRole="button"
      disabled={isUpdatingAvatar}
      onPress={onPress}
      style={[styles.button, withLine && line]}
      pressedOpacity={0.6}
    >
      <ThemedText style={styles.label}>{label}</ThemedText>
    </Touchable>
  );
  const group = [styles.group, { backgroundColor: colors.color_gray_1 }];

  return (
    <BottomSheetModal
      ref={avatarActionsRef}
      label="头像"
      showCloseButton={false}
      backgroundWhite
      contentContainerStyle={styles.content}
    >
      <View style={group}>
        {renderButton('拍照', onTakePhoto)}
        {renderButton('从相册中选择', onPickFromAlbum, true)}
        {renderButton('使用默认头像', onUseDefaultAvatar, true)}
      </View>
      <View style={group}>{renderButton('取消', onCancel)}</View>
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: 12, paddingBottom: 12 },
  group: { borderRadius: 20, overflow: 'hidden' },
  button: { alignItems: 'center', paddingVertical: 18 },
  label: { fontSize: 18, fontWeight: '500' },
});
