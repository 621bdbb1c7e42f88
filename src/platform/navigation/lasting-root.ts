/** Only a browser goes back to screens that its page has never drawn. */
export function useLastingRoot(): void {}
