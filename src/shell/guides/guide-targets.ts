import type { RefObject } from 'react';
import type { View } from 'react-native';

import { measureElement } from '@/ui/measure-element';

import type { GuideRect } from './guide-geometry';

export type GuideTargetRef = RefObject<View | null>;

/** The views that guides can point at, on any screen, and their last measured positions. */
export class GuideTargets {
  private views = new Map<string, GuideTargetRef>();
  private rects = new Map<string, GuideRect>();

  registerTarget = (id: string, view: GuideTargetRef): void => {
    this.views.set(id, view);
  };

  unregisterTarget = (id: string): void => {
    this.views.delete(id);
    this.rects.delete(id);
  };

  measureTarget = (id: string, callback: (rect: GuideRect | null) => void): void => {
    const view = this.views.get(id);
    if (!view?.current) {
      callback(null);
      return;
    }
    measureElement(view.current, (x, y, width, height) => {
      const stillThere = this.views.get(id) === view;
      if (!stillThere || !(width > 0 && height > 0)) {
        callback(null);
        return;
      }
      // Android renders the app edge to edge, so `y` starts at the top of the screen, as it does in
      // the overlay. Don't add the status bar's height.
      const rect = { x, y, width, height };
      this.rects.set(id, rect);
      callback(rect);
    });
  };

  getTargetRect = (id: string): GuideRect | null => this.rects.get(id) ?? null;
}
