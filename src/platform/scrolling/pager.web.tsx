import {
  Children,
  isValidElement,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type CSSProperties,
  type KeyboardEvent,
  type ReactNode,
} from 'react';
import { StyleSheet, View } from 'react-native';

import { dragWithMouse } from './mouse-drag';
import { PageChangeTracker } from './page-change-tracker';
import type { PagerProps } from './pager';
import { SCROLL_IDLE_TIME } from './scroll-phases';

const KEY_STEPS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** Uses the browser's own scrolling for touch, wheel and momentum, with CSS scroll snap. */
export function Pager({
  ref,
  children,
  initialPage = 0,
  onPageChange,
  onScroll,
  style,
}: PagerProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** The current page, or the page that the pager is scrolling to. */
  const target = useRef(initialPage);
  /**
   * Last known position of a scroll that the app has started; NaN at its start. Undefined when it
   * has ended or the user has taken over.
   */
  const autoScrollPosition = useRef<number>(undefined);
  const [pageChanges] = useState(() => new PageChangeTracker(initialPage));
  const pages = useStablePageOrder(children);

  const settleSoon = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(settle, SCROLL_IDLE_TIME);
  };

  const settle = () => {
    const element = scroller.current;
    const width = widthOf(element);
    if (!element || !width) return;
    const { scrollLeft } = element;
    const isAt = (page: number) => Math.abs(scrollLeft - page * width) <= 2;
    if (autoScrollPosition.current !== undefined && !isAt(target.current)) {
      // A busy browser may interrupt a smooth scroll. If the position hasn't changed since the last
      // check, jump to the page.
      if (autoScrollPosition.current === scrollLeft)
        element.scrollTo({ left: target.current * width });
      autoScrollPosition.current = scrollLeft;
      settleSoon();
      return;
    }
    const page = Math.round(scrollLeft / width);
    if (!isAt(page)) return;
    autoScrollPosition.current = undefined;
    target.current = page;
    if (pageChanges.settleOn(page)) onPageChange?.(page);
  };

  const goToPage = (page: number, animated: boolean) => {
    const element = scroller.current;
    if (!element) return;
    target.current = Math.min(Math.max(page, 0), element.childElementCount - 1);
    autoScrollPosition.current = NaN;
    element.scrollTo({
      left: target.current * widthOf(element),
      behavior: animated ? 'smooth' : 'instant',
    });
    settleSoon();
  };

  const handleScroll = () => {
    const width = widthOf(scroller.current);
    if (!width) return;
    onScroll?.((scroller.current?.scrollLeft ?? 0) / width);
    settleSoon();
  };

  const handleUserScroll = () => {
    autoScrollPosition.current = undefined;
  };

  const handleKeyDown = (event: KeyboardEvent) => {
    const step = KEY_STEPS[event.key];
    if (!step || event.target !== event.currentTarget) return;
    event.preventDefault();
    goToPage(target.current + step, true);
  };

  useImperativeHandle(ref, () => ({
    goToPage(page, { animated = true } = {}) {
      pageChanges.expectMove();
      goToPage(page, animated);
    },
  }));

  const restorePage = useEffectEvent(() => goToPage(target.current, false));

  useLayoutEffect(() => {
    const element = scroller.current;
    if (!element) return;
    // A scroller loses its position when it is hidden or resized.
    const sizeObserver = new ResizeObserver(restorePage);
    sizeObserver.observe(element);
    const stopDragging = dragWithMouse(element);
    return () => {
      sizeObserver.disconnect();
      stopDragging();
      clearTimeout(timer.current);
    };
  }, []);

  return (
    <View style={[styles.pager, style]}>
      <div
        ref={scroller}
        role="group"
        tabIndex={0}
        style={SCROLLER_STYLE}
        onScroll={handleScroll}
        onPointerDown={handleUserScroll}
        onWheel={handleUserScroll}
        onKeyDown={handleKeyDown}
      >
        {pages.map(({ key, order, page }) => (
          <div key={key} style={{ ...PAGE_STYLE, order }}>
            {page}
          </div>
        ))}
      </div>
    </View>
  );
}

/**
 * Returns the pages in the order in which they were first rendered, with the CSS `order` for their
 * real position. An element that is moved in the DOM would lose its scroll position.
 */
function useStablePageOrder(children: ReactNode) {
  const pages = Children.toArray(children)
    .filter(isValidElement)
    .map((page, order) => ({ key: page.key, order, page }));
  const [keys, setKeys] = useState(() => pages.map(({ key }) => key));
  const pagesByKey = new Map(pages.map((page) => [page.key, page]));
  const knownKeys = new Set(keys);
  const addedKeys = [...pagesByKey.keys()].filter((key) => !knownKeys.has(key));
  const shown = keys.flatMap((key) => pagesByKey.get(key) ?? []);
  if (addedKeys.length > 0) {
    // If the shown pages are in their real order, new ones can be inserted without moving any.
    const isOrdered = shown.every(({ order }, index) => order > (shown[index - 1]?.order ?? -1));
    setKeys(isOrdered ? [...pagesByKey.keys()] : [...keys, ...addedKeys]);
  }
  return shown;
}

/** Not `clientWidth`, which is rounded: the error would add up over many pages. */
const widthOf = (element: HTMLElement | null) => element?.getBoundingClientRect().width ?? 0;

const SCROLLER_STYLE: CSSProperties = {
  position: 'absolute',
  inset: 0,
  display: 'flex',
  overflowX: 'auto',
  overflowY: 'hidden',
  scrollSnapType: 'x mandatory',
  scrollbarWidth: 'none',
  overscrollBehaviorX: 'contain',
  outline: 'none',
};

const PAGE_STYLE: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  flex: '0 0 100%',
  minWidth: 0,
  scrollSnapAlign: 'start',
  scrollSnapStop: 'always',
};

const styles = StyleSheet.create({ pager: { flex: 1 } });
