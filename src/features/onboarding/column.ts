/** Maximum width of the onboarding screens, for wide windows. */
export const COLUMN_WIDTH = 480;
