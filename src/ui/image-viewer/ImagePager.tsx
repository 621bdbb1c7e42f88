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

/** One page per picture. Follows the reader's swipes, and turns to a picture chosen elsewhere. */
export function ImagePager() {
  const { images, currentIndex, updateCurrentIndex } = useImageViewer();
  const { width } = useWindowDimensions();
  const listRef = useRef<FlatList<ViewerImage>>(null);
  const pageRef = useRef(currentIndex);
  /** The page that the pager is turning to by itself; those it passes on the way don't count. */
  const targetRef = useRef<number | null>(null);

  useEffect(() => {
    if (pageRef.current === currentIndex) return;
    targetRef.current = currentIndex;
    listRef.current?.scrollToIndex({ index: currentIndex, animated: true });
  }, [currentIndex]);

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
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
      renderItem={({ item }) => <ImageItemView image={item} />}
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
