/**
 * Build settings, read from environment variables when the bundle is built. Write every
 * `process.env.NAME` in full, because the bundler replaces only literal names. The defaults are for
 * development only.
 */

/** URL of the server in `server/`, which replaces the real ones during development. */
export const STAND_IN_SERVER = process.env.EXPO_PUBLIC_STAND_IN_SERVER || 'http://localhost:8790';

const PRE_HOSTS = {
  passport: process.env.EXPO_PUBLIC_PRE_PASSPORT_HOST || STAND_IN_SERVER,
  tidewick: process.env.EXPO_PUBLIC_PRE_TIDEWICK_HOST || STAND_IN_SERVER,
  public: process.env.EXPO_PUBLIC_PRE_PUBLIC_HOST || STAND_IN_SERVER,
  h5: process.env.EXPO_PUBLIC_PRE_H5_HOST || STAND_IN_SERVER,
  web: process.env.EXPO_PUBLIC_PRE_WEB_HOST || STAND_IN_SERVER,
};

/** Base URLs by environment: scheme and host, without a slash at the end. */
export const SERVER_HOSTS = {
  local: {
    passport: process.env.EXPO_PUBLIC_LOCAL_PASSPORT_HOST || PRE_HOSTS.passport,
    tidewick: process.env.EXPO_PUBLIC_LOCAL_TIDEWICK_HOST || PRE_HOSTS.tidewick,
    public: process.env.EXPO_PUBLIC_LOCAL_PUBLIC_HOST || PRE_HOSTS.public,
    h5: process.env.EXPO_PUBLIC_LOCAL_H5_HOST || PRE_HOSTS.h5,
    web: process.env.EXPO_PUBLIC_LOCAL_WEB_HOST || PRE_HOSTS.web,
  },
  qa: {
    passport: process.env.EXPO_PUBLIC_QA_PASSPORT_HOST || PRE_HOSTS.passport,
    tidewick: process.env.EXPO_PUBLIC_QA_TIDEWICK_HOST || STAND_IN_SERVER,
    public: process.env.EXPO_PUBLIC_QA_PUBLIC_HOST || STAND_IN_SERVER,
    h5: process.env.EXPO_PUBLIC_QA_H5_HOST || STAND_IN_SERVER,
    web: process.env.EXPO_PUBLIC_QA_WEB_HOST || STAND_IN_SERVER,
  },
  pre: PRE_HOSTS,
  prod: {
    passport: process.env.EXPO_PUBLIC_PROD_PASSPORT_HOST || STAND_IN_SERVER,
    tidewick: process.env.EXPO_PUBLIC_PROD_TIDEWICK_HOST || STAND_IN_SERVER,
    public: process.env.EXPO_PUBLIC_PROD_PUBLIC_HOST || STAND_IN_SERVER,
    h5: process.env.EXPO_PUBLIC_PROD_H5_HOST || STAND_IN_SERVER,
    web: process.env.EXPO_PUBLIC_PROD_WEB_HOST || STAND_IN_SERVER,
  },
};

const DEVELOPMENT_AES_KEY = 'tidewick-development-cipher-key!';
const DEVELOPMENT_AES_IV = 'tidewick-dev-iv!0123456789abcdef';

/** Must match the account service's keys. 32 characters each. */
export const PASSPORT_AES_KEYS = {
  local: process.env.EXPO_PUBLIC_LOCAL_PASSPORT_AES_KEY || DEVELOPMENT_AES_KEY,
  qa: process.env.EXPO_PUBLIC_QA_PASSPORT_AES_KEY || DEVELOPMENT_AES_KEY,
  pre: process.env.EXPO_PUBLIC_PRE_PASSPORT_AES_KEY || DEVELOPMENT_AES_KEY,
  prod: process.env.EXPO_PUBLIC_PROD_PASSPORT_AES_KEY || DEVELOPMENT_AES_KEY,
};

/** 32 characters each, of which only the first 16 are used. */
export const PASSPORT_AES_IVS = {
  local: process.env.EXPO_PUBLIC_LOCAL_PASSPORT_AES_IV || DEVELOPMENT_AES_IV,
  qa: process.env.EXPO_PUBLIC_QA_PASSPORT_AES_IV || DEVELOPMENT_AES_IV,
  pre: process.env.EXPO_PUBLIC_PRE_PASSPORT_AES_IV || DEVELOPMENT_AES_IV,
  prod: process.env.EXPO_PUBLIC_PROD_PASSPORT_AES_IV || DEVELOPMENT_AES_IV,
};

/** Services that return the device's public IPv4 address, tried in this order. */
export const PUBLIC_IP_SERVICES = [
  {
    url: process.env.EXPO_PUBLIC_IP_TEXT_URL_1 || `${STAND_IN_SERVER}/public-ip`,
    format: 'text',
  },
  {
    url: process.env.EXPO_PUBLIC_IP_TEXT_URL_2 || `${STAND_IN_SERVER}/public-ip`,
    format: 'text',
  },
  {
    url: process.env.EXPO_PUBLIC_IP_JSON_URL_1 || `${STAND_IN_SERVER}/public-ip.json`,
    format: 'json',
  },
  {
    url: process.env.EXPO_PUBLIC_IP_JSON_URL_2 || `${STAND_IN_SERVER}/public-ip.json`,
    format: 'json',
  },
] as const;

/** Images whose URL contains this domain are requested in the size in which they are shown. */
export const OSS_DOMAIN =
  process.env.EXPO_PUBLIC_OSS_DOMAIN || STAND_IN_SERVER.replace(/^https?:\/\//, '');

/** Avatar of users who haven't chosen one. */
export const DEFAULT_AVATAR_URL =
  process.env.EXPO_PUBLIC_DEFAULT_AVATAR_URL || `${STAND_IN_SERVER}/images/default-avatar.png`;

/** Avatar of channels that have none. */
export const DEFAULT_CHANNEL_AVATAR_URL =
  process.env.EXPO_PUBLIC_DEFAULT_CHANNEL_AVATAR_URL ||
  `${STAND_IN_SERVER}/images/default-channel.png`;

/** QR code of the reading assistant in WeChat, until the server returns a newer one. */
export const ASSISTANT_CODE_URL =
  process.env.EXPO_PUBLIC_ASSISTANT_CODE_URL || `${STAND_IN_SERVER}/pictures/code/assistant.jpg`;

/** Shown instead of the assistant's QR code until the user has linked their WeChat account. */
export const ASSISTANT_LOCKED_URL =
  process.env.EXPO_PUBLIC_ASSISTANT_LOCKED_URL || `${STAND_IN_SERVER}/pictures/code/locked.jpg`;

/** Illustration of how to forward an article to the assistant; 335 × 704 points. */
export const ASSISTANT_GUIDE_URL =
  process.env.EXPO_PUBLIC_ASSISTANT_GUIDE_URL || `${STAND_IN_SERVER}/pictures/guide/assistant.jpg`;

/** Preview image of a shared subscription list. */
export const SUBSCRIPTION_SHARE_IMAGE_URL =
  process.env.EXPO_PUBLIC_SUBSCRIPTION_SHARE_IMAGE_URL ||
  `${STAND_IN_SERVER}/images/card-creator.png`;

/** Shown in a channel without articles. */
export const CHANNEL_EMPTY_ILLUSTRATION_URL =
  process.env.EXPO_PUBLIC_CHANNEL_EMPTY_ILLUSTRATION_URL ||
  `${STAND_IN_SERVER}/images/empty-channel.svg`;

/** Shown if a topic has no articles or the user has no topics: an SVG for each theme. */
export const EMPTY_STATE_IMAGE_LIGHT_URL =
  process.env.EXPO_PUBLIC_EMPTY_STATE_IMAGE_LIGHT_URL ||
  `${STAND_IN_SERVER}/images/empty-light.svg`;
export const EMPTY_STATE_IMAGE_DARK_URL =
  process.env.EXPO_PUBLIC_EMPTY_STATE_IMAGE_DARK_URL || `${STAND_IN_SERVER}/images/empty-dark.svg`;

/** Logo of the creator of the curated cards. */
export const CARD_CREATOR_LOGO_URL =
  process.env.EXPO_PUBLIC_CARD_CREATOR_LOGO_URL || `${STAND_IN_SERVER}/images/card-creator.png`;

/** Animated GIF in the player's header while a briefing plays. */
export const PLAYING_IMAGE_URL =
  process.env.EXPO_PUBLIC_PLAYING_IMAGE_URL || `${STAND_IN_SERVER}/images/playing.gif`;

/**
 * Host of all articles from WeChat accounts. It isn't shown as a source's website, because it has
 * no page for a single account.
 */
export const WECHAT_ARTICLE_HOST =
  process.env.EXPO_PUBLIC_WECHAT_ARTICLE_HOST || 'mp.weixin.qq.com';

/** Without a key, analytics are disabled. */
export const ANALYTICS_KEY = process.env.EXPO_PUBLIC_ANALYTICS_KEY || '';
export const ANALYTICS_HOST = process.env.EXPO_PUBLIC_ANALYTICS_HOST || STAND_IN_SERVER;

export const WECHAT_CONFIG = {
  APP_ID: process.env.EXPO_PUBLIC_WECHAT_APP_ID || 'wx0000000000000000',
  /** WeChat returns to the app by links that begin with this URL. */
  UNIVERSAL_LINK: process.env.EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK || `${STAND_IN_SERVER}/app/`,
};

/** The product's website. */
export const WEB_SITE = process.env.EXPO_PUBLIC_WEB_SITE || SERVER_HOSTS.prod.h5;

/** Sites whose links open the app. */
export const LINK_SITES = [SERVER_HOSTS.prod.h5, SERVER_HOSTS.qa.h5, WEB_SITE];

/** App key of the push service JPush: 24 lower-case hexadecimal characters. */
export const JPUSH_APP_KEY = process.env.EXPO_PUBLIC_JPUSH_APP_KEY || '000000000000000000000000';

/** Domain of a preprint site. Its articles also show their authors and abstract. */
export const PREPRINT_SITE = process.env.EXPO_PUBLIC_PREPRINT_SITE || 'arxiv.org';

/** Registration and licence numbers of the app and its operator, shown on the filing screen. */
export const FILING_NUMBERS = {
  app: process.env.EXPO_PUBLIC_FILING_APP || '沪ICP备00000000号-1A',
  generativeAi: process.env.EXPO_PUBLIC_FILING_GENERATIVE_AI || 'Shanghai-ChaoXin-000000000000',
  telecom: process.env.EXPO_PUBLIC_FILING_TELECOM || '沪B2-00000000',
  synthesis: process.env.EXPO_PUBLIC_FILING_SYNTHESIS || '网信算备000000000000000000000号',
};

/** QR code and name of the customer service's WeChat account. */
export const CUSTOMER_SERVICE_CODE_URL =
  process.env.EXPO_PUBLIC_CUSTOMER_SERVICE_CODE_URL ||
  `${STAND_IN_SERVER}/pictures/code/service.png`;
export const CUSTOMER_SERVICE_NAME =
  process.env.EXPO_PUBLIC_CUSTOMER_SERVICE_NAME || '潮芯客服小汐';

/**
 * Developer mode is enabled by this many taps on the empty area at the end of the settings screen,
 * with at most this pause between two of them.
 */
export const UNLOCK_TAPS = Number(process.env.EXPO_PUBLIC_UNLOCK_TAPS) || 7;
export const UNLOCK_TAP_TIMEOUT_MS = Number(process.env.EXPO_PUBLIC_UNLOCK_TAP_TIMEOUT_MS) || 800;
