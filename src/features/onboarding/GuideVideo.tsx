import { useVideoPlayer, VideoView, type VideoPlayer } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/ui/theme';

import { GUIDE_PAGES, guidePageAt } from './guide-pages';

const CLIPS = {
  light: require('../../../assets/guide_video.mp4'),
  dark: require('../../../assets/guide_video_dark.mp4'),
};

const POLL_INTERVAL = 100;
/** In seconds. Up to this far past a page's start, the video counts as being at that start. */
const SYNC_TOLERANCE = 2;

interface GuideVideoProps {
  page: number;
  /** The video has reached a later page. Called repeatedly until `page` changes. */
  onReachPage: (page: number) => void;
}

/** Plays in sync with the pages: a page change seeks the video, and playing turns the pages. */
export function GuideVideo({ page, onReachPage }: GuideVideoProps) {
  const { colorScheme } = useTheme();
  const player = useVideoPlayer(CLIPS[colorScheme], (newPlayer) => {
    newPlayer.muted = true;
  });
  const reachPage = useEffectEvent(onReachPage);

  useEffect(() => {
    const subscription = player.addListener('statusChange', ({ status }) => {
      if (status === 'readyToPlay') player.play();
    });
    return () => subscription.remove();
  }, [player]);

  useEffect(() => {
    // False until the video has reached the start of the page. Before that, `currentTime` belongs
    // to another page and mustn't turn this one.
    let isInSync = isAtPageStart(player, page);
    if (!isInSync) playFrom(player, page);
    const timer = setInterval(() => {
      isInSync ||= isAtPageStart(player, page);
      const reachedPage = guidePageAt(player.currentTime);
      if (isInSync && reachedPage > page) reachPage(reachedPage);
    }, POLL_INTERVAL);
    return () => clearInterval(timer);
  }, [player, page]);

  return (
    <VideoView
      player={player}
      nativeControls={false}
      contentFit="contain"
      surfaceType="textureView"
      playsInline
      style={styles.video}
    />
  );
}

function isAtPageStart({ currentTime }: VideoPlayer, page: number): boolean {
  const secondsIntoPage = currentTime - (GUIDE_PAGES[page]?.videoStart ?? 0);
  return secondsIntoPage > -0.1 && secondsIntoPage < SYNC_TOLERANCE;
}

function playFrom(player: VideoPlayer, page: number): void {
  player.currentTime = GUIDE_PAGES[page]?.videoStart ?? 0;
  if (player.status === 'readyToPlay') player.play();
}

const styles = StyleSheet.create({ video: { width: '100%', height: '100%' } });
