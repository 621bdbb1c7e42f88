import { useEffectEvent, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { ScrollView } from 'react-native';

import { type EdgeDrag, type Edges, type EdgeScrollViewProps, edgesOf } from './edge-drag';
import { EdgeGesture, WHEEL_IDLE_TIME } from './edge-gesture';
import { swallowClick } from './mouse-drag';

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

  useLayoutEffect(
    () =>
      watchEdges(view.current as unknown as HTMLElement, (scroller) => edges(scroller), {
        onStart: () => notifyStart(),
        onMove: (distance) => notifyMove(distance),
        onEnd: (distance, speed) => notifyEnd(distance, speed),
      }),
    [],
  );
  return <ScrollView {...props} scrollEventThrottle={16} ref={view} />;
}

function watchEdges(
  scroller: HTMLElement,
  getEdges: (scroller: HTMLElement) => Edges,
  drag: EdgeDrag,
): () => void {
  const gesture = new EdgeGesture();
  const listeners = new AbortController();
  const { signal } = listeners;
  let mouseListeners = new AbortController();
  let wheelTimer: ReturnType<typeof setTimeout> | undefined;
  let isDragged = false;

  const edges = () => getEdges(scroller);
  const pointOf = ({ clientX, clientY }: Touch | PointerEvent, time: number) => ({
    x: clientX,
    y: clientY,
    time,
  });

  function handleMove(event: Event) {
    if (event.cancelable) event.preventDefault();
    if (!isDragged) {
      isDragged = true;
      // react-native-web cancels the press under the finger when it gets a "scroll" event.
      scroller.dispatchEvent(new Event('scroll'));
      drag.onStart();
    }
    drag.onMove(gesture.distance);
  }

  function end(time: number, isReleased = true) {
    const speed = gesture.release(time);
    if (isDragged) drag.onEnd(gesture.distance, isReleased ? speed : 0);
    isDragged = false;
  }

  function pressMouse(down: PointerEvent) {
    if (down.pointerType !== 'mouse' || down.button !== 0) return;
    mouseListeners.abort();
    mouseListeners = new AbortController();
    gesture.start(pointOf(down, down.timeStamp), edges());
    const release = (event: PointerEvent) => {
      mouseListeners.abort();
      if (isDragged) swallowClick(scroller);
      end(event.timeStamp, event.type === 'pointerup');
    };
    const whilePressed = { signal: mouseListeners.signal };
    const move = (event: PointerEvent) => {
      if (gesture.move(pointOf(event, event.timeStamp))) handleMove(event);
    };
    window.addEventListener('pointermove', move, whilePressed);
    window.addEventListener('pointerup', release, whilePressed);
    window.addEventListener('pointercancel', release, whilePressed);
  }

  const listen = <Type extends keyof HTMLElementEventMap>(
    type: Type,
    listener: (event: HTMLElementEventMap[Type]) => void,
  ) => scroller.addEventListener(type, listener, { signal, passive: false });

  listen('touchstart', ({ touches: [finger], timeStamp }) => {
    if (finger && !isDragged) gesture.start(pointOf(finger, timeStamp), edges());
  });
  listen('touchmove', (event) => {
    const [finger] = event.touches;
    if (finger && gesture.move(pointOf(finger, event.timeStamp))) handleMove(event);
  });
  listen('touchend', ({ timeStamp }) => end(timeStamp));
  listen('touchcancel', ({ timeStamp }) => end(timeStamp, false));
  listen('pointerdown', pressMouse);
  listen('wheel', (event) => {
    if (!gesture.turnWheel(event.deltaY, event.timeStamp, edges())) return;
    handleMove(event);
    clearTimeout(wheelTimer);
    wheelTimer = setTimeout(() => end(Infinity), WHEEL_IDLE_TIME);
  });
  // Otherwise the browser would reload the page (pull to refresh) or start to drag an image.
  scroller.style.overscrollBehaviorY = 'contain';
  listen('dragstart', (event) => event.preventDefault());

  return () => {
    listeners.abort();
    mouseListeners.abort();
    clearTimeout(wheelTimer);
  };
}
