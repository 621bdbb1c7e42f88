import { useState } from 'react';
import type { LayoutChangeEvent, LayoutRectangle, ScrollView } from 'react-native';

/**
 * Scrolling to a line can collapse the cover above the text, which gives the text more height. This
 * takes less than this time, in milliseconds.
 */
const COLLAPSE_TIME = 800;

/**
 * Stores the layout of each line of a text, and can scroll a line to the middle of the scroll view.
 */
function createLineCentring() {
  let scroller: ScrollView | null = null;
  let height = 0;
  const lines = new Map<number, LayoutRectangle>();
  let centred = { index: -1, time: 0 };
  const offsetOf = (index: number): number | undefined => {
    const line = lines.get(index);
    return line && height > 0 ? Math.max(0, line.y - (height - line.height) / 2) : undefined;
  };
  const scrollTo = (index: number): boolean => {
    const y = offsetOf(index);
    if (y === undefined) return false;
    scroller?.scrollTo({ y, animated: true });
    return true;
  };
  return {
    scroller: (view: ScrollView | null) => {
      scroller = view;
    },
    onScrollerLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      // If the line didn't need to scroll, it is the user who scrolls and collapses the cover.
      const hasScrolled = offsetOf(centred.index) !== 0;
      const hasGrown = layout.height > height;
      height = layout.height;
      if (hasScrolled && hasGrown && Date.now() - centred.time < COLLAPSE_TIME)
        scrollTo(centred.index);
    },
    onLineLayout: (index: number, { nativeEvent }: LayoutChangeEvent) => {
      lines.set(index, nativeEvent.layout);
    },
    /** Returns false if the line or the scroll view hasn't been laid out yet. */
    centre: (index: number): boolean => {
      centred = { index, time: Date.now() };
      return scrollTo(index);
    },
    /** Call it when the text changes. */
    reset: () => {
      lines.clear();
      scroller?.scrollTo({ y: 0, animated: false });
    },
  };
}

export function useLineCentring() {
  return useState(createLineCentring)[0];
}
