import { useRouter } from 'expo-router';
import { useRef } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { UserInfo } from '@/services/api/types/account';
import { AccountChangedError } from '@/services/http/errors';
import { useAuth } from '@/shell/auth/use-auth';
import { getUserAvatar, getUserDisplayName } from '@/shell/auth/user-display';
import type { BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { PermissionDialog } from '@/ui/PermissionDialog';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import { AccountGate } from './AccountGate';
import { AvatarActionSheet } from './AvatarActionSheet';
import { ProfileSettingsRow } from './ProfileSettingsRow';
import { useAvatarUpdate } from './use-avatar-update';

const TITLE = '个人设置';

export function ProfileSettingsScreen() {
  return <AccountGate title={TITLE}>{(user) => <ProfileSettings user={user} />}</AccountGate>;
}

function ProfileSettings({ user }: { user: UserInfo }) {
  const router = useRouter();
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const { logout, deleteAccount } = useAuth();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const avatarSheet = useRef<BottomSheetModalHandle>(null);
  const closeAvatarSheet = () => void avatarSheet.current?.dismiss();
  const avatar = useAvatarUpdate(closeAvatarSheet);
  const surface = { backgroundColor: colors.bg_container };

  // Logging out and deleting the account both end the login. `AccountGate` then leaves this screen.
  const confirmLogout = () =>
    confirm({ title: '退出登录', message: '确定要退出登录吗？', onConfirm: logout });
  const confirmDeletion = () =>
    confirm({
      title: '是否要注销潮芯账户',
      message: '注销账户后，你在各设备的全部数据将遗失，请谨慎操作。',
      confirmText: '确认注销',
      danger: true,
      onConfirm: async () => {
        try {
          await deleteAccount();
        } catch (error) {
          // Also if the login opens: otherwise the account would seem to have been deleted.
          if (!(error instanceof AccountChangedError)) toast.text('注销失败，请稍后重试');
        }
      },
    });

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title={TITLE} />
      <ScrollView contentContainerStyle={[styles.page, { paddingBottom: bottom + 32 }]}>
        <View style={[styles.card, surface]}>
          <ProfileSettingsRow
            label="头像"
            showArrow={false}
            onPress={() => {
              if (!avatar.isUpdatingAvatar) avatarSheet.current?.present();
            }}
          >
            {avatar.isUpdatingAvatar && (
              <ActivityIndicator size="small" color={colors.brand_color_6} />
            )}
            <FallbackImage
              uri={getUserAvatar(user)}
              cachePolicy={CACHE_POLICIES.avatar}
              style={[styles.avatar, { borderColor: colors.color_gray_2 }]}
            />
          </ProfileSettingsRow>
          <ProfileSettingsRow
            label="昵称"
            value={getUserDisplayName(user)}
            onPress={() => router.push('/(settings)/edit-nickname')}
          />
          <ProfileSettingsRow
            label="手机号"
            value={user.phone}
            showArrow={user.binding_phone === true}
            onPress={user.binding_phone ? () => router.push('/(settings)/change-phone') : undefined}
          />
          <ProfileSettingsRow
            label="微信号"
            value={user.binding_wechat ? '已绑定' : '未绑定'}
            showArrow={false}
            isLast
          />
        </View>
        <Touchable
          accessibilityRole="button"
          onPress={confirmLogout}
          style={[styles.card, styles.logout, surface]}
        >
          <ThemedText tone="error_color_5" style={FontWeights.semibold}>
            退出登录
          </ThemedText>
        </Touchable>
        <Pressable
          accessibilityRole="button"
          hitSlop={8}
          onPress={confirmDeletion}
          style={styles.deletion}
        >
          <ThemedText tone="text_third" style={styles.small}>
            不想继续使用潮芯？
            <ThemedText tone="text_second" style={styles.small}>
              注销账户
            </ThemedText>
          </ThemedText>
        </Pressable>
      </ScrollView>
      <AvatarActionSheet
        avatarActionsRef={avatarSheet}
        isUpdatingAvatar={avatar.isUpdatingAvatar}
        onTakePhoto={avatar.takePhotoForAvatar}
        onPickFromAlbum={avatar.pickAvatarFromAlbum}
        onUseDefaultAvatar={avatar.restoreDefaultAvatar}
        onCancel={closeAvatarSheet}
      />
      <PermissionDialog
        visible={avatar.permissionDialogType === 'camera'}
        title="申请相机和相册权限"
        message="潮芯需要访问您的相机和相册权限，用于拍摄照片并设置为头像。我们承诺不会在未经您同意的情况下使用这些权限。"
        onConfirm={avatar.handleCameraPermissionConfirm}
        onCancel={avatar.handlePermissionCancel}
      />
      <PermissionDialog
        visible={avatar.permissionDialogType === 'album'}
        title="申请相册权限"
        message="潮芯需要访问您的相册权限，用于选择照片并设置为头像。我们承诺不会在未经您同意的情况下使用此权限。"
        onConfirm={avatar.handleAlbumPermissionConfirm}
        onCancel={avatar.handlePermissionCancel}
      />
      {ConfirmDialogHolder}
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flexGrow: 1, paddingTop: 8, paddingHorizontal: 16 },
  card: { borderRadius: 12, overflow: 'hidden' },
  avatar: { width: 40, height: 40, borderRadius: 20, borderWidth: 1 },
  logout: { alignItems: 'center', marginTop: 10, padding: 16 },
  deletion: { marginTop: 'auto', paddingTop: 32, alignItems: 'center' },
  small: { fontSize: 13, lineHeight: 20 },
});
