export const ARTICLE_FONT_PERCENT_MIN = 100;
export const ARTICLE_FONT_PERCENT_MAX = 150;
export const ARTICLE_FONT_PERCENT_STEP = 10;
export const DEFAULT_ARTICLE_FONT_PERCENT = 100;

/**
 * The nearest font size that the user can choose, in percent. Returns the default for anything that
 * isn't a finite number.
 */
export function clampArticleFontPercent(value: unknown): number {
  if (typeof value !== 'number' || !Number.isFinite(value)) return DEFAULT_ARTICLE_FONT_PERCENT;
  const clamped = Math.min(ARTICLE_FONT_PERCENT_MAX, Math.max(ARTICLE_FONT_PERCENT_MIN, value));
  const steps = Math.round((clamped - ARTICLE_FONT_PERCENT_MIN) / ARTICLE_FONT_PERCENT_STEP);
  return ARTICLE_FONT_PERCENT_MIN + steps * ARTICLE_FONT_PERCENT_STEP;
}

/** From 1.0 to 1.5. */
export function resolveArticleFontScale(value: unknown): number {
  return clampArticleFontPercent(value) / 100;
}
