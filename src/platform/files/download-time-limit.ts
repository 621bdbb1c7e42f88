/** In milliseconds. Neither a phone nor a browser gives a download up that has fallen silent. */
export const DOWNLOAD_TIME_LIMIT = 60_000;
