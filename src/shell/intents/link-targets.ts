export const TAB_ROUTES = [
  '/(tabs)',
  '/(tabs)/subscribe',
  '/(tabs)/discover',
  '/(tabs)/profile',
] as const;

/** The only screens that a link from outside may open by their own path. */
export const DIRECT_ROUTES = [
  '/article-detail',
  '/topic-detail',
  '/daily-detail',
  '/custom-brief-detail',
  '/channel-detail',
  '/my-subscriptions',
  '/channel-list',
] as const;

/** What the app takes over from the browser; the other pages of the same sites stay there. */
export const WEB_PATHS = ['/switch-tab', '/share-resolve', ...DIRECT_ROUTES] as const;
export const WEB_FOLDERS = ['/app/', '/s/'] as const;
