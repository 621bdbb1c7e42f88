import { useNavigation, useRouter } from 'expo-router';
import type { RefObject } from 'react';
import type { View } from 'react-native';

import { hasAvatar, useCreateChannelStore } from '@/components/channel/channel-draft';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { upsertSubscriptionChannel } from '@/services/api/channels';
import { SubscriptionChannelStatus } from '@/services/api/types/channels';
import { AccountChangedError, ApiError } from '@/services/http/errors';
import { useAuth } from '@/shell/auth/use-auth';
import { toastFailure } from '@/shell/toast-failure';
import { useScreenAlert } from '@/shell/use-screen-alert';
import { useScreenTask } from '@/ui/use-screen-task';

import { draftToChannel } from './draft-to-channel';
import { uploadAvatar } from './upload-avatar';

const TOO_MANY_CHANNELS_CODE = 300008;

interface ChannelSubmission {
  isEditMode: boolean;
  editChannelId?: string;
  hiddenAvatarRef: RefObject<View | null>;
  /** Whether the user came from the channel's page. */
  fromDetail?: boolean;
}

/**
 * `handleSubmit` saves the draft as a channel with the status `WaitConfirm` and opens the preview,
 * where the creator confirms it.
 */
export function useChannelSubmission({
  isEditMode,
  editChannelId = '',
  hiddenAvatarRef,
  fromDetail = false,
}: ChannelSubmission) {
  const router = useRouter();
  const navigation = useNavigation();
  const alert = useScreenAlert();
  const runWhenFocused = useRunWhenFocused();
  const { user } = useAuth();
  const { busy, run } = useScreenTask();

  /** If the avatar has no image yet, uploads one. Rejects only if the account has changed. */
  const completeAvatar = async (isUnmounted: () => boolean) => {
    const { avatarConfig } = useCreateChannelStore.getState();
    if (avatarConfig.imageUrl || !hasAvatar(avatarConfig)) return;
    try {
      const imageUrl = await uploadAvatar(hiddenAvatarRef);
      const draft = useCreateChannelStore.getState();
      // The user may have selected another avatar during the upload.
      if (!isUnmounted() && draft.avatarConfig === avatarConfig)
        draft.setAvatarConfig({ imageUrl });
    } catch (error) {
      if (error instanceof AccountChangedError) throw error;
      console.warn('Failed to generate avatar:', error);
    }
  };

  const save = async (isUnmounted: () => boolean) => {
    await completeAvatar(isUnmounted);
    if (isUnmounted()) return;
    const subscription_channel = draftToChannel(useCreateChannelStore.getState(), {
      isEdit: isEditMode,
      channelId: isEditMode ? editChannelId : '',
      status: SubscriptionChannelStatus.WaitConfirm,
      user,
    });
    const { channel_id = '', unsafe_word } = await upsertSubscriptionChannel({
      subscription_channel,
    });
    const unsafeWords = Object.keys(unsafe_word ?? {});
    if (unsafeWords.length > 0) {
      alert('提示', `频道信息包含敏感词：${unsafeWords.join('、')}，请修改后重试`);
      return;
    }
    if (isUnmounted()) return;
    useCreateChannelStore.getState().setChannelId(channel_id);
    const savedDraft = useCreateChannelStore.getState();
    runWhenFocused(() => {
      // Don't open the preview if the user has changed the draft since: the changes aren't saved.
      if (useCreateChannelStore.getState() !== savedDraft) return;
      router.push({
        pathname: '/create-preview',
        params: {
          channel_id,
          is_edit: isEditMode ? '1' : '0',
          from_detail: fromDetail ? '1' : '0',
        },
      });
    });
  };

  const handleSubmit = () => {
    // A late second tap comes while the preview is already opening.
    if (!navigation.isFocused()) return;
    run(async (isUnmounted) => {
      try {
        await save(isUnmounted);
      } catch (error) {
        console.warn(`${isEditMode ? 'Update' : 'Create'} channel failed:`, error);
        const isTooMany = error instanceof ApiError && error.code === TOO_MANY_CHANNELS_CODE;
        const failureText = isEditMode ? '更新频道失败，请重试' : '创建频道失败，请重试';
        toastFailure(error, isTooMany ? '创建频道数量超过最大限制' : failureText);
      }
    });
  };

  return { handleSubmit, isSubmitting: busy };
}
