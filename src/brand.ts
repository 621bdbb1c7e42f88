/** The product's names. Screens and the build's own settings read them from here only. */
export const BRAND_NAME = '潮芯';
export const APP_SCHEME = 'tidewick';
export const APP_ID = 'app.tidewick';
