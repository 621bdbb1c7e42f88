/** The second half of a double tap comes within this time, in milliseconds. */
export const DOUBLE_TAP = 300;
