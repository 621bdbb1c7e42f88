/*
 * Wraps `FullScreenPlayer` as a screen: it reports the page name, adds a playlist button to the
 * header and picks the route for a pressed subtitle entry. The playlist sheet is mounted beside
 * the player and opened through its ref.
 */
import { useRef } from 'react';
import { View } from 'react-native';

import { OPENED_FROM } from '@/components/cards/open-article';
import { EntryType } from '@/services/api/types/enums';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { usePlayerStore } from '@/shell/player/player';
import type { BottomSheetModalHandle } from '@/ui/BottomSheetModal';

import { FullScreenPlayer } from './FullScreenPlayer';
import { HeaderPill } from './PlayerHeader';
import { PlaylistBottomSheet } from './playlist/PlaylistBottomSheet';
import { useLeavePlayer } from './use-leave-player';

/**
 * The player's screen. A briefing's text has links to its articles and topics. Otherwise, a button
 * opens the playlist.
 */
export function PlayerModal() {
  useTrackPageName('player');
  const playlist = useRef<BottomSheetModalHandle>(null);
  const { leaveTo } = useLeavePlayer();
  // Also true while no track is loaded, because undefined differs from 'pregenerated'. The
  // selector returns a boolean, so a new track re-renders this screen only when the answer
  // changes.
  const hasPlaylist = usePlayerStore(
    ({ currentTrack }) => currentTrack?.sourceType !== 'pregenerated',
  );

  // Only the topic type leads to the topic page. Any other type, or none, opens an article as a
  // web entry, with a `source` that marks the briefing as its origin.
  return (
    <View style={{ flex: 1 }}>
      <FullScreenPlayer
        renderHeaderRight={() =>
          hasPlaylist && (
            <HeaderPill
              icon="music.note.list"
              label="播放列表"
              onPress={() => playlist.current?.present()}
            />
          )
        }
        onSubtitleEntryPress={(entryId, entryType) =>
          leaveTo(
            entryType === String(EntryType.Topic)
              ? { pathname: '/topic-detail', params: { topic_id: entryId } }
              : {
                  pathname: '/article-detail',
                  params: {
                    entryId,
                    entryType: String(EntryType.Web),
                    source: OPENED_FROM.briefing,
                  },
                },
          )
        }
      />
      <PlaylistBottomSheet ref={playlist} />
    </View>
  );
}
