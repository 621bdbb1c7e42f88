/** On a wide window the first run stays as wide as a large phone. */
export const COLUMN_WIDTH = 480;
