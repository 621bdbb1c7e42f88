/**
 * Keeps the app mounted when the user goes back to a page from before a reload. Only needed in
 * browsers.
 */
export function useStableRootRoute(): void {}
