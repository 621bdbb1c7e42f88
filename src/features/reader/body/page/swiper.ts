import type { BodyTab } from '@/features/reader/body/protocol';

import { watchDrags } from './drags';
import { createElement } from './elements';
import { reportPaneStart } from './pane-start';
import { post } from './post';

const TITLES = ['要点透视', '文章拆解'];

/** False before Chrome 102. */
const SUPPORTS_INERT = 'inert' in HTMLElement.prototype;

/** The tab bar and the two panes. A tap on the bar or a swipe switches to the other pane. */
export class Swiper {
  private current: BodyTab = 0;
  private width = 0;
  private isDragging = false;
  private lastScrollLeft = 0;
  /** The last horizontal movement. Negative towards the first tab. */
  private lastDelta = 0;
  private tabs: HTMLElement[] = [];

  constructor(
    private readonly tabBar: HTMLElement,
    private readonly swiper: HTMLElement,
    private readonly panes: HTMLElement[],
  ) {
    swiper.addEventListener('scroll', () => this.handleScroll());
    watchDrags(swiper, (dragging) => {
      this.isDragging = dragging;
      // Makes the app stop scrolling the article, which would cancel the touch in the page.
      post({ type: 'gallery_drag', active: dragging });
      this.handleScroll();
    });
    new ResizeObserver(([entry]) => {
      const { width } = entry!.contentRect;
      if (width === this.width) return;
      this.width = width;
      this.goTo(this.current);
    }).observe(swiper);
  }

  open(tab: BodyTab) {
    const tabs = TITLES.map(
      (title, index) =>
        `<button type="button" class="st-tab" role="tab" id="tw-tab-${index}" aria-controls="tw-pane-${index}"><span class="st-tab-text">${title}</span></button>`,
    );
    const container = createElement(
      'st-container',
      `<div class="st-indicator"></div>${tabs.join('')}`,
    );
    container.setAttribute('role', 'tablist');
    this.tabs = [...container.querySelectorAll<HTMLElement>('.st-tab')];
    this.tabs.forEach((button, index) =>
      button.addEventListener('click', () => this.goTo(index, 'smooth')),
    );
    this.tabBar.textContent = '';
    this.tabBar.append(container);
    this.select(tab);
    this.goTo(tab);
  }

  private goTo(tab: number, behavior: ScrollBehavior = 'instant') {
    this.swiper.scrollTo({ left: tab * this.swiper.clientWidth, behavior });
  }

  private handleScroll() {
    // Dragging a selection past the edge can scroll the panes vertically.
    if (this.swiper.scrollTop !== 0) this.swiper.scrollTop = 0;
    const { scrollLeft, clientWidth } = this.swiper;
    if (scrollLeft !== this.lastScrollLeft) this.lastDelta = scrollLeft - this.lastScrollLeft;
    this.lastScrollLeft = scrollLeft;
    // During a drag the user may still turn back, and nothing should jump under the finger.
    if (this.isDragging) return;
    // After a rotation, the old scroll offset doesn't fit the new width yet.
    if (Math.abs(clientWidth - this.width) >= 1) return;
    const tab: BodyTab = scrollLeft > clientWidth / 2 ? 1 : 0;
    if (tab === this.current || this.tabs.length === 0) return;
    // Panes released while moving back will snap back, even from beyond the middle.
    if (tab === 1 ? this.lastDelta < 0 : this.lastDelta > 0) return;
    this.select(tab);
    reportPaneStart();
    post({ type: 'tab_change', index: tab });
  }

  private select(tab: BodyTab) {
    this.current = tab;
    this.tabBar.firstElementChild!.setAttribute('data-tab', String(tab));
    this.tabs.forEach((button, index) => {
      const active = index === tab;
      button.setAttribute('aria-selected', String(active));
      button.firstElementChild!.classList.toggle('st-tab-text--active', active);
    });
    // Only the visible pane determines the page's height.
    this.panes.forEach((pane, index) => {
      pane.toggleAttribute('data-visible', index === tab);
      pane.inert = index !== tab;
      if (!SUPPORTS_INERT) pane.setAttribute('aria-hidden', String(index !== tab));
    });
  }
}
