import type { BodyTab } from './protocol';

export type { BodyTab };

export const KEY_POINTS_TAB: BodyTab = 0;
export const OUTLINE_TAB: BodyTab = 1;
