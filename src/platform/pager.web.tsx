import {
  Children,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type CSSProperties,
  type KeyboardEvent,
} from 'react';
import { StyleSheet, View } from 'react-native';

import { dragWithMouse } from './mouse-drag';
import { PageRest } from './page-rest';
import type { PagerProps } from './pager';

/** The browser's movement has ended when it has been silent for so long. */
const REST = 100;

const KEY_STEPS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** Touch, wheel and momentum are the browser's own scrolling, which stops at whole pages. */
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
  /** The page that it rests on or is on its way to. */
  const target = useRef(initialPage);
  const [told] = useState(() => new PageRest(initialPage));

  const rest = () => {
    const { scrollLeft = 0, clientWidth = 0 } = scroller.current ?? {};
    const page = Math.round(scrollLeft / clientWidth);
    if (!clientWidth || Math.abs(scrollLeft - page * clientWidth) > 2) return;
    target.current = page;
    if (told.restOn(page)) onPageChange?.(page);
  };

  const goToPage = (page: number, animated: boolean) => {
    const element = scroller.current;
    if (!element) return;
    target.current = Math.min(Math.max(page, 0), element.childElementCount - 1);
    const left = target.current * element.clientWidth;
    // The page that it has just come to is no longer where it rests.
    clearTimeout(timer.current);
    if (Math.abs(element.scrollLeft - left) < 1) timer.current = setTimeout(rest, REST);
    element.scrollTo({ left, behavior: animated ? 'smooth' : 'instant' });
  };

  const follow = () => {
    const { scrollLeft = 0, clientWidth = 0 } = scroller.current ?? {};
    if (!clientWidth) return;
    onScroll?.(scrollLeft / clientWidth);
    clearTimeout(timer.current);
    timer.current = setTimeout(rest, REST);
  };

  const turnByKey = (event: KeyboardEvent) => {
    const step = KEY_STEPS[event.key];
    if (!step || event.target !== event.currentTarget) return;
    event.preventDefault();
    goToPage(target.current + step, true);
  };

  useImperativeHandle(ref, () => ({
    goToPage(page, { animated = true } = {}) {
      told.ask();
      goToPage(page, animated);
    },
  }));

  const keepPage = useEffectEvent(() => goToPage(target.current, false));

  useLayoutEffect(() => {
    const element = scroller.current;
    if (!element) return;
    // A screen that was hidden, or has another width now, has lost its place.
    const sizes = new ResizeObserver(keepPage);
    sizes.observe(element);
    const stopDragging = dragWithMouse(element);
    return () => {
      sizes.disconnect();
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
        onScroll={follow}
        onKeyDown={turnByKey}
      >
        {Children.map(children, (page) => (
          <div style={PAGE_STYLE}>{page}</div>
        ))}
      </div>
    </View>
  );
}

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
