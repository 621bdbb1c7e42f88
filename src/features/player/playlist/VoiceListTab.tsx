import {
  createContext,
  memo,
  use,
  useEffect,
  useRef,
  useState,
  type ComponentRef,
  type EffectCallback,
  type ReactElement,
} from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { LoadState } from '@/components/loading/LoadState';
import { NextPageState } from '@/components/loading/NextPageState';
import { useNextPage } from '@/components/loading/use-next-page';
import { shownTitle } from '@/components/translation/shown-title';
import { formatDuration } from '@/features/player/clock';
import { logPlayerFailure } from '@/features/player/log-player-failure';
import type { ThemeColor } from '@/services/api/types/common';
import { EntryType } from '@/services/api/types/enums';
import type { PlaylistArticle } from '@/services/api/types/voice';
import { joinPages } from '@/services/query/paging';
import { useVoicePlayHistory } from '@/services/query/voice';
import {
  playerService,
  playPlaylist,
  usePlayerStore,
  useVoicePlaylistStore,
} from '@/shell/player/player';
import { speechTrackId } from '@/shell/player/tracks';
import { useReadingPreferences } from '@/shell/reading-preferences/use-reading-preferences';
import { formatRelativeTime } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { SheetFlatList } from '@/ui/sheet-parts';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { useDeleteItem, usePlayFromHistory } from './playlist-actions';
import type { PlaylistTab } from './TabHeader';
import { rowHeightOf, VoiceItem } from './VoiceItem';

const SEPARATOR_HEIGHT = 1;
/** More rows than the sheet shows at once on a phone. */
const VISIBLE_ROWS = 10;

/** The playlist or the history. Both stay mounted, so that each keeps its scroll position. */
export function VoiceListTab({ source, isShown }: { source: PlaylistTab; isShown: boolean }) {
  return (
    <ShownContext value={isShown}>
      <View style={isShown ? styles.panel : styles.hidden}>
        {source === 'history' ? <History /> : <Playlist />}
      </View>
    </ShownContext>
  );
}

function Playlist() {
  const articles = useVoicePlaylistStore((state) => state.articles);
  const currentId = usePlayerStore(({ currentTrack }) => currentTrack?.id);
  const deleteItem = useDeleteItem('pending');
  const isCurrent = ({ entry_id }: PlaylistArticle) => speechTrackId(entry_id) === currentId;
  // The sheet remounts its content whenever it opens, and the list then starts at the current
  // track.
  const [startIndex] = useState(() => articles.findIndex(isCurrent));

  const play = (article: PlaylistArticle) => {
    const { currentTrack, playbackState } = usePlayerStore.getState();
    if (currentTrack?.id === speechTrackId(article.entry_id)) {
      if (playbackState === 'playing') logPlayerFailure(playerService.pause());
      if (playbackState === 'paused' || playbackState === 'error')
        logPlayerFailure(playerService.resume());
      return;
    }
    const { articles: playlist } = useVoicePlaylistStore.getState();
    playPlaylist(playlist.indexOf(article)).catch((error: unknown) =>
      console.warn('[VoiceListTab] playQueue failed', error),
    );
  };

  if (articles.length === 0) return <EmptyMessage text="暂无可读内容" />;
  return (
    <Rows
      articles={articles}
      startIndex={startIndex}
      isCurrent={isCurrent}
      onPress={play}
      onDelete={deleteItem}
    />
  );
}

function History() {
  const query = useVoicePlayHistory();
  const { data, hasNextPage } = query;
  const loadMore = useNextPage(query);
  const playFromHistory = usePlayFromHistory();
  const deleteItem = useDeleteItem('history');
  const articles = joinPages(
    data?.pages,
    ({ items }) => items,
    ({ entry_id }) => entry_id,
  );

  if (!data) return <LoadState query={query} />;
  if (articles.length === 0 && !hasNextPage) return <EmptyMessage text="暂无播放历史" />;
  return (
    <Rows
      articles={articles}
      onPress={playFromHistory}
      onDelete={deleteItem}
      onEndReached={loadMore}
      footer={<NextPageState query={query} endText="没有更多数据了" />}
    />
  );
}

const EmptyMessage = ({ text }: { text: string }) => (
  <View style={styles.empty}>
    <ThemedText tone="text_second">{text}</ThemedText>
  </View>
);

interface RowsProps {
  articles: PlaylistArticle[];
  /** The index of the row that the list first scrolls to. */
  startIndex?: number;
  isCurrent?: (article: PlaylistArticle) => boolean;
  onPress: (article: PlaylistArticle) => void;
  onDelete: (article: PlaylistArticle) => void;
  onEndReached?: () => void;
  footer?: ReactElement;
}

function Rows({
  articles,
  startIndex = 0,
  isCurrent,
  onPress,
  onDelete,
  onEndReached,
  footer,
}: RowsProps) {
  const { preferences } = useReadingPreferences();
  const rowHeight = rowHeightOf(useWindowDimensions().fontScale);
  const list = useRef<ComponentRef<typeof SheetFlatList>>(null);
  const hasScrolledToStart = useRef(false);
  // The list's own `initialScrollIndex` hides the rows above that index if the list is too short to
  // scroll.
  const scrollToStart = () => {
    if (hasScrolledToStart.current) return;
    hasScrolledToStart.current = true;
    const offset = (rowHeight + SEPARATOR_HEIGHT) * startIndex;
    if (offset > 0) list.current?.scrollToOffset({ offset, animated: false });
  };
  return (
    <SheetFlatList
      ref={list}
      data={articles}
      keyExtractor={({ entry_id }) => entry_id}
      renderItem={({ item }) => (
        <Row
          article={item}
          isCurrent={isCurrent?.(item) ?? false}
          preferTranslated={preferences.preferTranslatedTitle}
          onPress={onPress}
          onDelete={onDelete}
        />
      )}
      ItemSeparatorComponent={Separator}
      getItemLayout={(_data, index) => ({
        length: rowHeight,
        offset: (rowHeight + SEPARATOR_HEIGHT) * index,
        index,
      })}
      initialNumToRender={startIndex + VISIBLE_ROWS}
      onContentSizeChange={scrollToStart}
      focusHook={useEffectWhileShown}
      onEndReachedThreshold={0.5}
      onEndReached={onEndReached}
      ListFooterComponent={footer}
    />
  );
}

const ShownContext = createContext(true);

/**
 * As a list's `focusHook` it makes sure that the sheet's drag gesture follows the visible list, not
 * the hidden one.
 */
function useEffectWhileShown(effect: EffectCallback) {
  const isShown = use(ShownContext);
  useEffect(() => (isShown ? effect() : undefined), [isShown, effect]);
}

interface RowProps {
  article: PlaylistArticle;
  isCurrent: boolean;
  preferTranslated: boolean;
  onPress: (article: PlaylistArticle) => void;
  onDelete: (article: PlaylistArticle) => void;
}

const Row = memo(function Row({
  article,
  isCurrent,
  preferTranslated,
  onPress,
  onDelete,
}: RowProps) {
  const { title, translatedFrom } = shownTitle(article, preferTranslated);
  const { pub_time, play_time, channel_surface_theme_color, theme_color } = article;
  const timeText = useTimeText(() => (pub_time ? formatRelativeTime(pub_time * 1000) : ''));
  return (
    <VoiceItem
      title={title}
      translateInfo={translatedFrom ? { sourceLanguage: translatedFrom } : undefined}
      subTextLeft={timeText || undefined}
      subTextRight={play_time ? formatDuration(play_time / 1000) : undefined}
      isCurrent={isCurrent}
      channelName={article.channel_name}
      channelAvatarUrl={article.channel_surface_url}
      channelAvatarColor={pickThemeMainColor(channel_surface_theme_color ?? theme_color)}
      isTopic={article.entry_type === EntryType.Multi}
      topicDocCount={article.topic_single_doc_cnt}
      onPress={() => onPress(article)}
      onDelete={() => onDelete(article)}
    />
  );
});

function pickThemeMainColor(color: ThemeColor | string | undefined): string | undefined {
  return typeof color === 'object' ? color?.rgb_2 || color?.low_lightness_rgb : undefined;
}

function Separator() {
  const colors = useColors();
  return <View style={[styles.separator, { backgroundColor: colors.border_secondary }]} />;
}

const styles = StyleSheet.create({
  panel: { flex: 1 },
  hidden: { display: 'none' },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  separator: { height: SEPARATOR_HEIGHT, marginHorizontal: 16 },
});
