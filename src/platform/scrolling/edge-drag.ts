import type { Ref } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';

/** How a list stands when a finger comes down on it. Short content stands at both edges. */
export interface Edges {
  atTop: boolean;
  atEnd: boolean;
}

export const NO_EDGES: Edges = { atTop: false, atEnd: false };

/** All of them run where gestures do, as worklets. Distances and speeds count downwards. */
export interface EdgeDrag {
  onStart: () => void;
  onMove: (distance: number) => void;
  /** The speed is in points per second; 0 when the drag was broken off. */
  onEnd: (distance: number, speed: number) => void;
}

export interface EdgeScrollViewProps extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  /** Takes each drag that begins where the list can't follow it. */
  drag: EdgeDrag;
  /** More is on its way into the list, which has no lower edge until it has come. */
  isGrowing?: boolean;
}

export function edgesOf(offset: number, room: number, length: number, isGrowing = false): Edges {
  'worklet';
  return { atTop: offset <= 1, atEnd: !isGrowing && offset + room >= length - 1 };
}

/**
 * How much of a finger's way is no scrolling. The edge counts at which the list stood when the
 * finger came down: whoever scrolls to the end stays there.
 */
export function pastEdge(way: number, { atTop, atEnd }: Edges): number {
  'worklet';
  if (way > 0) return atTop ? way : 0;
  return atEnd ? way : 0;
}
