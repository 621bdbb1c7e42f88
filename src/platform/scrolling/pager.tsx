import { Children, useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import PagerView from 'react-native-pager-view';

import { PageRest } from './page-rest';

export interface PagerHandle {
  goToPage(page: number, options?: { animated?: boolean }): void;
}

export interface PagerProps {
  ref?: Ref<PagerHandle>;
  /** One child is one page and fills the pager. */
  children: ReactNode;
  initialPage?: number;
  /** Told once for each page that the pager comes to rest on, whoever moved it, and only then. */
  onPageChange?: (page: number) => void;
  /** Follows the movement: 1.5 is half way from page 1 to page 2. */
  onScroll?: (position: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** Pages side by side, turned by a swipe. The neighbours of the shown page stay alive. */
export function Pager({
  ref,
  children,
  initialPage = 0,
  onPageChange,
  onScroll,
  style,
}: PagerProps) {
  const pager = useRef<PagerView>(null);
  const [rest] = useState(() => new PageRest(initialPage));
  /** The page itself comes at the release already, before the pager has stopped. */
  const movement = useRef({ page: initialPage, isMoving: false });

  const settle = () => {
    const { page, isMoving } = movement.current;
    if (!isMoving && rest.restOn(page)) onPageChange?.(page);
  };

  useImperativeHandle(ref, () => ({
    goToPage(page, { animated = true } = {}) {
      rest.ask();
      // Android runs calls to a view before it takes over what was drawn along with them: the
      // number would mean a page of the old row.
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
