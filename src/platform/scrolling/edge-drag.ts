import type { Ref } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';

/** Whether a list was at its top or end when a drag started. Short content is at both. */
export interface Edges {
  atTop: boolean;
  atEnd: boolean;
}

export const NO_EDGES: Edges = { atTop: false, atEnd: false };

/**
 * Callbacks for a drag past a list's edge. On phones, they must be worklets. Distances and speeds
 * are positive downwards.
 */
export interface EdgeDrag {
  onStart: () => void;
  onMove: (distance: number) => void;
  /** `speed` is in points per second, or 0 if the gesture was cancelled. */
  onEnd: (distance: number, speed: number) => void;
}

export interface EdgeScrollViewProps extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  /** Receives drags past an edge that the list was at when the drag started. */
  drag: EdgeDrag;
  /** More rows are loading, so the list has no end yet. */
  isGrowing?: boolean;
}

export function edgesOf(
  offset: number,
  viewportHeight: number,
  contentHeight: number,
  isGrowing = false,
): Edges {
  'worklet';
  return { atTop: offset <= 1, atEnd: !isGrowing && offset + viewportHeight >= contentHeight - 1 };
}

/**
 * The part of a drag that goes past the list's edge. Only the edges at the start of the drag count:
 * a drag that scrolls the list to its end doesn't go past it.
 */
export function pastEdge(distance: number, { atTop, atEnd }: Edges): number {
  'worklet';
  if (distance > 0) return atTop ? distance : 0;
  return atEnd ? distance : 0;
}
