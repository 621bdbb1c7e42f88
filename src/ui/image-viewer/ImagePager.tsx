import { useEffect, useEffectEvent, useRef } from 'react';
import {
  FlatList,
  StyleSheet,
  useWindowDimensions,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

import { ImageItemView } from './ImageItemView';
import { useImageViewer } from './ImageViewerProvider';
import type { ViewerImage } from './viewer-image';

/** The list has settled once it hasn't scrolled for this long, in milliseconds. */
const SETTLE_MS = 100;

/**
 * A horizontal pager with one page per image. It follows the user's swipes and scrolls to the image
 * that is selected in the thumbnails.
 */
export function ImagePager() {
  const { images, currentIndex, updateCurrentIndex } = useImageViewer();
  const { width } = useWindowDimensions();
  const listRef = useRef<FlatList<ViewerImage>>(null);
  const pageRef = useRef(currentIndex);
  /** The target of a programmatic scroll. Pages passed on the way aren't reported as current. */
  const targetRef = useRef<number | null>(null);
  const settleTimerRef = useRef<ReturnType<typeof setTimeout>>(undefined);

  function scrollToPage(page: number) {
    targetRef.current = page;
    listRef.current?.scrollToIndex({ index: page, animated: true });
    checkWhenSettled();
  }

  /**
   * A list that still settles after a swipe may ignore a programmatic scroll, so repeat the scroll
   * until it reaches its page.
   */
  function checkWhenSettled() {
    clearTimeout(settleTimerRef.current);
    settleTimerRef.current = setTimeout(() => {
      const target = targetRef.current;
      if (target === pageRef.current) targetRef.current = null;
      else if (target !== null) scrollToPage(target);
    }, SETTLE_MS);
  }

  const showSelected = useEffectEvent((index: number) => {
    if ((targetRef.current ?? pageRef.current) !== index) scrollToPage(index);
  });
  useEffect(() => showSelected(currentIndex), [currentIndex]);

  useEffect(() => () => clearTimeout(settleTimerRef.current), []);

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    checkWhenSettled();
    const page = Math.round(nativeEvent.contentOffset.x / width);
    pageRef.current = page;
    if (targetRef.current !== null || page === currentIndex) return;
    if (page >= 0 && page < images.length) updateCurrentIndex(page);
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
      style={styles.list}
    />
  );
}

const styles = StyleSheet.create({
  // The browser focuses the list when the viewer opens, so hide its focus ring.
  list: { outlineStyle: 'solid', outlineWidth: 0 },
});
