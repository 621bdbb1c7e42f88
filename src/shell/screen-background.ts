export const SCREEN_BACKGROUND = { light: '#f2f2f2', dark: '#171717' } as const;
