import { useEffect, useRef } from 'react';
import {
  FlatList,
  useWindowDimensions,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

import { ImageItemView } from './ImageItemView';
import { useImageViewer } from './ImageViewerProvider';
import type { ViewerImage } from './viewer-image';

const REST_MS = 100;

/** One page per picture. Follows the reader's swipes, and turns to a picture chosen elsewhere. */
export function ImagePager() {
  const { images, currentIndex, updateCurrentIndex } = useImageViewer();
  const { width } = useWindowDimensions();
  const listRef = useRef<FlatList<ViewerImage>>(null);
  const pageRef = useRef(currentIndex);
  /** The page that the pager is turning to by itself; those it passes on the way don't count. */
  const targetRef = useRef<number | null>(null);
  const restTimerRef = useRef<ReturnType<typeof setTimeout>>(undefined);

  const turnToTarget = () => {
    if (targetRef.current === null) return;
    listRef.current?.scrollToIndex({ index: targetRef.current, animated: true });
  };

  useEffect(() => {
    if (pageRef.current === currentIndex) return;
    targetRef.current = currentIndex;
    turnToTarget();
  }, [currentIndex]);

  useEffect(() => () => clearTimeout(restTimerRef.current), []);

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // A page still settling after a swipe may swallow the turn: it is made once the pager rests.
    clearTimeout(restTimerRef.current);
    restTimerRef.current = setTimeout(turnToTarget, REST_MS);

    const page = Math.round(nativeEvent.contentOffset.x / width);
    if (targetRef.current !== null && targetRef.current !== page) return;
    targetRef.current = null;
    pageRef.current = page;
    if (page !== currentIndex && page >= 0 && page < images.length) updateCurrentIndex(page);
  };

  return (
    <FlatList
      ref={listRef}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      data={images}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item, index }) => (
        <ImageItemView image={item} testID={`viewer-page-${index}`} />
      )}
      getItemLayout={(_, index) => ({ length: width, offset: width * index, index })}
      initialScrollIndex={currentIndex}
      initialNumToRender={1}
      windowSize={3}
      scrollEventThrottle={16}
      onScroll={handleScroll}
      onTouchStart={() => {
        targetRef.current = null;
      }}
    />
  );
}
