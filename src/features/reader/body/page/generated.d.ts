// Made by scripts/build-page.js whenever the app is bundled or tested.

/** The script of the page, complete with all that it uses. */
export const RUNTIME_SOURCE: string;
export const BODY_CSS: string;
/** The stylesheet of the formulas, with its fonts inside. */
export const KATEX_CSS: string;
