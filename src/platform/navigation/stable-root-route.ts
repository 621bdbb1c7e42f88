/** Only needed in browsers, where the user can go back to pages from before a reload. */
export function useStableRootRoute(): void {}
