import { Component, createElement } from 'react';
import { StyleSheet, type ViewProps } from 'react-native';

import { SCREEN } from './screen';

/**
 * Height of views whose style neither sets a height nor fills the parent. Without it, lists and
 * sheets would have no space for their content.
 */
const DEFAULT_HEIGHT = 180;
const INSETS = { top: 32, bottom: 24, left: 0, right: 0 };
/** The first messages that the article page in a web view sends. */
const PAGE_EVENTS = [{ type: 'ready' }, { type: 'height', height: 1500 }];

type Listener = (event: { nativeEvent: object; persist(): void }) => void;
type Props = Pick<ViewProps, 'style'> & {
  [name: `on${string}`]: Listener | undefined;
  /** The content of a web view. */
  newSource?: { html?: string; uri?: string };
};
type MeasureCallback = (...rect: number[]) => void;

let lastTag = 0;

/**
 * Replaces a native view in tests: draws nothing, has an estimated size, and sends the events that
 * a native view sends by itself.
 */
abstract class NativeView extends Component<Props> {
  /** Even, because React Native's `UIManager` takes odd tags for views of its old architecture. */
  readonly _nativeTag = (lastTag += 2);
  private isAttached = false;
  private lastLayout = '';

  override componentDidMount() {
    this.isAttached = true;
    this.componentDidUpdate();
    setTimeout(() => {
      this.emit('onInsetsChange', { insets: INSETS, frame: { x: 0, y: 0, ...SCREEN } });
      this.emit('onShow');
      this.emit('onAppear');
      this.emit('onLoad', { source: SCREEN });
      const { html, uri = 'about:blank' } = this.props.newSource ?? {};
      this.emit('onLoadingStart', { url: uri });
      this.emit('onLoadingFinish', { url: uri });
      if (html)
        PAGE_EVENTS.forEach((message) => this.emit('onMessage', { data: JSON.stringify(message) }));
    });
  }

  override componentDidUpdate() {
    if (!this.props.onLayout) return;
    setTimeout(() => {
      const layout = this.getBoundingClientRect();
      if (JSON.stringify(layout) === this.lastLayout) return;
      this.lastLayout = JSON.stringify(layout);
      this.emit('onLayout', { layout });
    });
  }

  override componentWillUnmount() {
    this.isAttached = false;
  }

  private emit(name: `on${string}`, nativeEvent: object = {}) {
    if (this.isAttached) this.props[name]?.({ nativeEvent, persist() {} });
  }

  getBoundingClientRect() {
    const { width, height, flex, flexGrow, top, bottom } =
      StyleSheet.flatten(this.props.style) ?? {};
    const fills = flex || flexGrow || height === '100%' || (top === 0 && bottom === 0);
    return {
      x: 0,
      y: 0,
      width: typeof width === 'number' ? width : SCREEN.width,
      height: typeof height === 'number' ? height : fills ? SCREEN.height : DEFAULT_HEIGHT,
    };
  }

  measureInWindow(callback: MeasureCallback) {
    const { x, y, width, height } = this.getBoundingClientRect();
    callback(x, y, width, height);
  }

  measure(callback: MeasureCallback) {
    this.measureInWindow((...rect) => callback(...rect, 0, 0));
  }

  measureLayout(_other: unknown, callback: MeasureCallback) {
    this.measureInWindow(callback);
  }

  setNativeProps() {}
  focus() {}
  blur() {}
}

/** A component for the native view with this name. */
export function nativeView(name: string) {
  return class extends NativeView {
    static displayName = name;

    override render() {
      return createElement(name, this.props);
    }
  };
}

interface Fiber {
  stateNode: unknown;
  child: Fiber | null;
}

/** The first native view that a component renders. */
export function findNativeView(component: { _reactInternals?: Fiber } | null) {
  for (let fiber = component?._reactInternals ?? null; fiber; fiber = fiber.child) {
    if (fiber.stateNode instanceof NativeView) return fiber.stateNode;
  }
  return null;
}
