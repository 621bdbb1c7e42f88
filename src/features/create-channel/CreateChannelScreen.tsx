import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useCreateChannelStore } from '@/components/channel/channel-draft';
import { DOUBLE_TAP } from '@/platform/double-tap';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { BackButton } from '@/ui/BackButton';
import { SegmentedSwitch } from '@/ui/SegmentedSwitch';
import { ThemedView } from '@/ui/ThemedView';

import { ChannelForm } from './ChannelForm';
import { FilterWarningModal } from './FilterWarningModal';
import { HiddenAvatarView } from './HiddenAvatarView';
import { QuickCreateTab } from './QuickCreateTab';
import { useAutoGenerateChannel } from './use-auto-generate-channel';
import { useBlurOnKeyboardHide } from './use-blur-on-keyboard-hide';
import { useChannelSubmission } from './use-channel-submission';

const TABS = [
  ['quick', '快捷创建'],
  ['advanced', '高级创建'],
] as const;

/**
 * The back button is ignored for this long after the user has returned from a screen above, in
 * milliseconds. The user may have tapped that screen's back button three times, or twice but slowly,
 * and would lose the draft. `DoubleTapGuard` blocks only the second tap of a double tap.
 */
const IMPATIENT_TAPS_TIME = 2 * DOUBLE_TAP;

/** After a reload in the browser the draft still exists, and the user continues with it. */
function hasUnfinishedDraft(): boolean {
  const { isNewChannel, selectedSources, channelName } = useCreateChannelStore.getState();
  return isNewChannel && (selectedSources.length > 0 || channelName !== '');
}

/** Creates a channel from selected sources, or finds the channel for a link. */
export function CreateChannelScreen() {
  useTrackPageName('channel_management');
  useBlurOnKeyboardHide();
  const router = useRouter();
  const { top } = useSafeAreaInsets();
  const [tab, setTab] = useState<'quick' | 'advanced'>(() =>
    hasUnfinishedDraft() ? 'advanced' : 'quick',
  );
  const [isTipShown, setTipShown] = useState(true);
  const [isWarningOpen, setWarningOpen] = useState(false);
  const hiddenAvatarRef = useRef<View>(null);
  const { avatarConfig, isNewChannel, beginNewChannel } = useCreateChannelStore();
  const { handleSubmit, isSubmitting } = useChannelSubmission({
    isEditMode: false,
    hiddenAvatarRef,
  });

  // Also runs when the user comes back: a screen above may have loaded another channel into the
  // draft, or a late response to a confirmation may have cleared it.
  useFocusEffect(
    useCallback(() => {
      if (!isNewChannel) beginNewChannel();
    }, [isNewChannel, beginNewChannel]),
  );
  const isCovered = useRef(false);
  const returnedAt = useRef(0);
  useFocusEffect(
    useCallback(() => {
      if (isCovered.current) returnedAt.current = Date.now();
      return () => {
        isCovered.current = true;
      };
    }, []),
  );
  const goBack = () => {
    if (Date.now() - returnedAt.current > IMPATIENT_TAPS_TIME) router.back();
  };
  useEffect(
    () => () => {
      const draft = useCreateChannelStore.getState();
      if (draft.isNewChannel) draft.clearAll();
    },
    [],
  );
  useAutoGenerateChannel(true);

  const closeWarningThen = (next: () => void) => () => {
    setWarningOpen(false);
    next();
  };

  return (
    <ThemedView style={styles.screen}>
      <View style={[styles.header, { paddingTop: top }]}>
        <BackButton onPress={goBack} />
        <SegmentedSwitch
          role="tab"
          options={TABS}
          value={tab}
          onChange={setTab}
          style={styles.tabs}
        />
        <View style={styles.balance} />
      </View>
      {tab === 'quick' ? (
        <QuickCreateTab />
      ) : (
        <ChannelForm
          mode="create"
          isSubmitting={isSubmitting}
          onSubmit={handleSubmit}
          onSubmitWithoutFilter={() => setWarningOpen(true)}
          showTip={isTipShown}
          onDismissTip={() => setTipShown(false)}
        />
      )}
      <FilterWarningModal
        visible={isWarningOpen}
        onClose={() => setWarningOpen(false)}
        onContinue={closeWarningThen(handleSubmit)}
        onCreateGroup={closeWarningThen(() => router.push('/create-group'))}
      />
      <HiddenAvatarView avatarConfig={avatarConfig} viewRef={hiddenAvatarRef} />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    paddingHorizontal: 16,
  },
  tabs: { width: 200 },
  balance: { width: 24 },
});
