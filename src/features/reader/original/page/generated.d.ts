// Made by scripts/build-page.js whenever the app is bundled or tested.

/** Defines `TwLocate`, with what `locate.ts` exports, wherever it runs. */
export const LOCATE_SOURCE: string;
