export const TAB_ROUTES = [
  '/(tabs)',
  '/(tabs)/subscribe',
  '/(tabs)/discover',
  '/(tabs)/profile',
] as const;

/** The only screens that an external link may open by their own path. */
export const DIRECT_ROUTES = [
  '/article-detail',
  '/topic-detail',
  '/daily-detail',
  '/custom-brief-detail',
  '/channel-detail',
  '/my-subscriptions',
  '/channel-list',
] as const;

/**
 * The web links that open in the app, for its Android intent filters: these exact paths, and all
 * paths that start with one of `WEB_PATH_PREFIXES`. Other pages of the same sites open in the
 * browser.
 */
export const WEB_PATHS = ['/switch-tab', '/share-resolve', ...DIRECT_ROUTES] as const;
export const WEB_PATH_PREFIXES = ['/app/', '/s/'] as const;
