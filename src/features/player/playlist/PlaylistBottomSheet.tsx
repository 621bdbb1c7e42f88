import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { useVoicePlayHistory } from '@/services/query/voice';
import { usePlayerStore, useVoicePlaylistStore } from '@/shell/player/player';
import { spokenEntryId } from '@/shell/player/tracks';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';

import { type PlaylistTab, TabHeader } from './TabHeader';
import { useDeleteAll } from './use-delete-all';
import { VoiceListTab } from './VoiceListTab';

const SNAP_POINTS = ['60%'];

interface PlaylistBottomSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  onDismiss?: () => void;
}

/** A sheet over the player with the listening playlist and the listening history. */
export function PlaylistBottomSheet({ ref, onDismiss }: PlaylistBottomSheetProps) {
  const sheet = useRef<BottomSheetModalHandle>(null);
  const [activeTab, setActiveTab] = useState<PlaylistTab>('pending');
  const pendingCount = useVoicePlaylistStore(({ articles }) => articles.length);
  // Disabled, because most users never open the sheet: `present` fetches the history.
  const { data: history, refetch: refetchHistory } = useVoicePlayHistory({ enabled: false });
  const historyCount = history?.pages[0]?.total ?? 0;
  const dismiss = () => sheet.current?.dismiss();
  const { deleteAll, ConfirmDialogHolder } = useDeleteAll(activeTab, dismiss);

  useImperativeHandle(ref, () => ({
    present: () => {
      if (spokenEntryId(usePlayerStore.getState().currentTrack)) setActiveTab('pending');
      // More articles may have been played since the history was fetched.
      void refetchHistory({ cancelRefetch: false });
      sheet.current?.present();
    },
    dismiss,
  }));

  return (
    <BottomSheetModal
      ref={sheet}
      label="播放列表"
      enableDynamicSizing={false}
      snapPoints={SNAP_POINTS}
      showCloseButton={false}
      contentContainerStyle={styles.content}
      onDismiss={onDismiss}
    >
      <TabHeader
        pendingCount={pendingCount}
        historyCount={historyCount}
        activeTab={activeTab}
        onChange={setActiveTab}
        onDeleteAll={deleteAll}
        deleteAllDisabled={(activeTab === 'pending' ? pendingCount : historyCount) === 0}
      />
      <View style={styles.panels}>
        <VoiceListTab source="pending" isShown={activeTab === 'pending'} />
        <VoiceListTab source="history" isShown={activeTab === 'history'} />
      </View>
      {ConfirmDialogHolder}
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 0, paddingBottom: 0 },
  panels: { flex: 1 },
});
