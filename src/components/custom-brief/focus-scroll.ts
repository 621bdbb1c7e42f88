import type { LayoutChangeEvent } from 'react-native';

/** In milliseconds. The keyboard has opened by then, and the scroll view has its final height. */
const SCROLL_DELAY = 300;
const MARGIN = 8;

interface Scroller {
  scrollTo: (to: { y: number; animated: boolean }) => void;
}

/** Scrolls the focused field to the top, so that the keyboard doesn't cover it. */
export class FocusScroll {
  /** Top edge of each field within its parent, and of the parent itself under ''. */
  private readonly tops = new Map<string, number>();
  private scroller: Scroller | null = null;
  private timer?: ReturnType<typeof setTimeout>;

  /** The sheet's scroll view detaches and attaches its ref in every render. */
  attach(scroller: Scroller | null): void {
    this.scroller = scroller;
  }

  /** `onLayout` of the view that contains the fields. */
  readonly onBoxLayout = (event: LayoutChangeEvent) => this.saveTop('', event);

  propsOf(name: string) {
    return {
      onLayout: (event: LayoutChangeEvent) => this.saveTop(name, event),
      onFocus: () => {
        clearTimeout(this.timer);
        this.timer = setTimeout(() => this.scrollToField(name), SCROLL_DELAY);
      },
    };
  }

  private saveTop(name: string, { nativeEvent }: LayoutChangeEvent): void {
    this.tops.set(name, nativeEvent.layout.y);
  }

  private scrollToField(name: string): void {
    const top = (this.tops.get('') ?? 0) + (this.tops.get(name) ?? 0);
    this.scroller?.scrollTo({ y: Math.max(0, top - MARGIN), animated: true });
  }
}
