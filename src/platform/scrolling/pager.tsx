import { Children, useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import PagerView from 'react-native-pager-view';

import { PageChangeTracker } from './page-change-tracker';

export interface PagerHandle {
  goToPage(page: number, options?: { animated?: boolean }): void;
}

export interface PagerProps {
  ref?: Ref<PagerHandle>;
  /** Each child is a page and fills the pager. */
  children: ReactNode;
  initialPage?: number;
  /** Called once when the pager has settled on another page, by a swipe or by `goToPage`. */
  onPageChange?: (page: number) => void;
  /** Called during each movement. 1.5 is half-way from page 1 to page 2. */
  onScroll?: (position: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** Horizontal pages that the user can swipe. All of them are mounted. */
export function Pager({
  ref,
  children,
  initialPage = 0,
  onPageChange,
  onScroll,
  style,
}: PagerProps) {
  const pager = useRef<PagerView>(null);
  const [tracker] = useState(() => new PageChangeTracker(initialPage));
  /** `onPageSelected` fires when the finger lifts, before the pager has stopped moving. */
  const movement = useRef({ page: initialPage, isMoving: false });

  const settle = () => {
    const { page, isMoving } = movement.current;
    if (!isMoving && tracker.settleOn(page)) onPageChange?.(page);
  };

  useImperativeHandle(ref, () => ({
    goToPage(page, { animated = true } = {}) {
      tracker.expectMove();
      // Android runs view commands before it mounts what the same commit has rendered, so the index
      // could refer to the old pages.
      requestAnimationFrame(() => {
        if (animated) pager.current?.setPage(page);
        else pager.current?.setPageWithoutAnimation(page);
      });
    },
  }));

  return (
    <PagerView
      ref={pager}
      style={[styles.pager, style]}
      initialPage={initialPage}
      offscreenPageLimit={1}
      overScrollMode="never"
      overdrag={false}
      onPageScroll={({ nativeEvent }) => onScroll?.(nativeEvent.position + nativeEvent.offset)}
      onPageScrollStateChanged={({ nativeEvent: { pageScrollState } }) => {
        movement.current.isMoving = pageScrollState !== 'idle';
        settle();
      }}
      onPageSelected={({ nativeEvent: { position } }) => {
        movement.current.page = position;
        settle();
      }}
    >
      {Children.map(children, (page) => (
        <View collapsable={false} style={styles.page}>
          {page}
        </View>
      ))}
    </PagerView>
  );
}

const styles = StyleSheet.create({ pager: { flex: 1 }, page: { flex: 1 } });
