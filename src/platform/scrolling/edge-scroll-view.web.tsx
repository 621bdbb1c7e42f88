import { useEffectEvent, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { ScrollView } from 'react-native';

import { type EdgeScrollViewProps, edgesOf } from './edge-drag';
import { watchEdgeDrags } from './edge-gesture';

export function EdgeScrollView({ ref, drag, isGrowing, ...props }: EdgeScrollViewProps) {
  const view = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => view.current!, []);
  const edges = useEffectEvent(({ scrollTop, clientHeight, scrollHeight }: HTMLElement) =>
    edgesOf(scrollTop, clientHeight, scrollHeight, isGrowing),
  );
  const notifyStart = useEffectEvent(() => drag.onStart());
  const notifyMove = useEffectEvent((distance: number) => drag.onMove(distance));
  const notifyEnd = useEffectEvent((distance: number, speed: number) =>
    drag.onEnd(distance, speed),
  );

  useLayoutEffect(() => {
    const scroller = view.current as unknown as HTMLElement;
    return watchEdgeDrags(scroller, () => edges(scroller), {
      onStart: () => notifyStart(),
      onMove: (distance) => notifyMove(distance),
      onEnd: (distance, speed) => notifyEnd(distance, speed),
    });
  }, []);
  return <ScrollView {...props} scrollEventThrottle={16} ref={view} />;
}
