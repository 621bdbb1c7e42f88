import { useState } from 'react';

import {
  hasCameraAccess,
  pickSquarePicture,
  requestMediaLibraryAccess,
  requestCameraAccess,
  takeSquarePhoto,
} from '@/platform/files/picture-picker';
import { updateUserInfo } from '@/services/api/account';
import type { UserInfoUpdate } from '@/services/api/types/account';
import { DEFAULT_AVATAR_URL } from '@/settings';
import { useAuth } from '@/shell/auth/use-auth';
import { toastFailure } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

const FAILURE_TEXT = '头像设置失败，请稍后重试';

/**
 * Returns functions that change the user's avatar. The screen must render the dialog for
 * `permissionDialogType`.
 */
export function useAvatarUpdate(onUploadStart: () => void) {
  const { user, patchUser } = useAuth();
  const { busy, run } = useScreenTask();
  const [permissionDialogType, setPermissionDialogType] = useState<'camera' | 'album' | null>(null);

  const updateAvatar = (change: UserInfoUpdate, successText: string) => {
    const uid = user?.uid;
    if (!uid) return;
    run(async () => {
      onUploadStart();
      try {
        const { icon } = await updateUserInfo(change);
        patchUser(uid, (current) => ({
          ...current,
          icon,
          // `getUserAvatar` would otherwise show the WeChat avatar when `icon` is empty.
          open_user_info: current.open_user_info && { ...current.open_user_info, icon: '' },
        }));
        toast.success(successText);
      } catch (error) {
        toastFailure(error, FAILURE_TEXT);
      }
    });
  };

  const upload = (picture: string | null) => {
    if (picture) updateAvatar({ icon: picture, icon_type: 'defined' }, '头像已更新');
  };

  const handleCameraPermissionConfirm = async () => {
    setPermissionDialogType(null);
    try {
      if (await requestCameraAccess()) upload(await takeSquarePhoto());
      else toast.text('请先允许访问相机和相册');
    } catch (error) {
      const hasNoCamera = String(error).includes('Camera not available on simulator');
      toast.text(
        hasNoCamera ? '模拟器不支持拍照，请使用真机或从相册中选择' : '拍照失败，请稍后重试',
      );
    }
  };

  /** For errors after the permission was granted. Usually the selected image can't be read. */
  const handleUnreadableImage = (error: unknown) => {
    console.warn('Reading the picture failed:', error);
    // The caller closes its sheet in this callback. Without an upload it would stay open.
    onUploadStart();
    toast.text(FAILURE_TEXT);
    return null;
  };

  const handleAlbumPermissionConfirm = async () => {
    setPermissionDialogType(null);
    try {
      if (await requestMediaLibraryAccess())
        upload(await pickSquarePicture().catch(handleUnreadableImage));
      else toast.text('请先允许访问相册');
    } catch (error) {
      console.warn('Asking for the album failed:', error);
    }
  };

  return {
    isUpdatingAvatar: busy,
    permissionDialogType,
    takePhotoForAvatar: async () => {
      if (await hasCameraAccess().catch(() => false)) await handleCameraPermissionConfirm();
      else setPermissionDialogType('camera');
    },
    /** Explains the permission each time, even if it has already been granted. */
    pickAvatarFromAlbum: () => setPermissionDialogType('album'),
    restoreDefaultAvatar: () =>
      updateAvatar({ icon: DEFAULT_AVATAR_URL, icon_type: 'default' }, '已使用默认头像'),
    handleCameraPermissionConfirm,
    handleAlbumPermissionConfirm,
    handlePermissionCancel: () => setPermissionDialogType(null),
  };
}
