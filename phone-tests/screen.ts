export const SCREEN = { width: 392, height: 850 };
