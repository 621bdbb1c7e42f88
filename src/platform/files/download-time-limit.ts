/** In milliseconds. Neither phones nor browsers abort a stalled download themselves. */
export const DOWNLOAD_TIME_LIMIT = 60_000;
