import { useRef } from 'react';
import { ActivityIndicator, StyleSheet, type View } from 'react-native';

import { useCreateChannelStore } from '@/components/channel/channel-draft';
import { LoadFailed } from '@/components/loading/LoadFailed';
import { useRouteParams } from '@/platform/navigation/route-params';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';

import { ChannelForm } from './ChannelForm';
import { HiddenAvatarView } from './HiddenAvatarView';
import { useBlurOnKeyboardHide } from './use-blur-on-keyboard-hide';
import { useChannelDataLoader } from './use-channel-data-loader';
import { useChannelSubmission } from './use-channel-submission';

/** Edits a channel that the user has created. */
export function EditChannelScreen() {
  useTrackPageName('channel_management');
  useBlurOnKeyboardHide();
  const colors = useColors();
  const { channelId, from_detail } = useRouteParams<'channelId' | 'from_detail'>();
  const hiddenAvatarRef = useRef<View>(null);
  const { avatarConfig } = useCreateChannelStore();
  const { isLoading, hasFailed, reload } = useChannelDataLoader(channelId);
  const { handleSubmit, isSubmitting } = useChannelSubmission({
    isEditMode: true,
    editChannelId: channelId,
    hiddenAvatarRef,
    fromDetail: from_detail === '1',
  });

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="编辑频道" />
      {isLoading && (
        <ActivityIndicator size="large" color={colors.brand_color_6} style={styles.screen} />
      )}
      {hasFailed && <LoadFailed onRetry={reload} />}
      {!isLoading && !hasFailed && (
        <>
          <ChannelForm mode="edit" isSubmitting={isSubmitting} onSubmit={handleSubmit} />
          <HiddenAvatarView avatarConfig={avatarConfig} viewRef={hiddenAvatarRef} />
        </>
      )}
    </ThemedView>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
