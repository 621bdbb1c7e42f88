/** The product's names. Both the app and its build configuration import them from here. */
export const BRAND_NAME = '潮芯';
export const APP_SCHEME = 'tidewick';
export const APP_ID = 'app.tidewick';
