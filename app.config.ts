// Lets this file import the TypeScript constants it shares with the app.
import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { version } from './package.json';
import { APP_ID, APP_SCHEME, BRAND_NAME } from './src/brand';
import { LINK_SITES } from './src/settings';
import { WEB_PATH_PREFIXES, WEB_PATHS } from './src/shell/intents/link-targets';

const linkSites = [...new Set(LINK_SITES)].map((site) => new URL(site));

const config: ExpoConfig = {
  name: BRAND_NAME,
  slug: 'tidewick',
  version,
  scheme: APP_SCHEME,
  orientation: 'portrait',
  icon: './assets/icon.png',
  userInterfaceStyle: 'automatic',
  android: {
    package: APP_ID,
    adaptiveIcon: {
      foregroundImage: './assets/adaptive-icon.png',
      backgroundColor: '#1E4FA3',
    },
    // Only the development tools need to draw over other apps.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
    intentFilters: [
      {
        action: 'VIEW',
        category: ['BROWSABLE', 'DEFAULT'],
        autoVerify: true,
        // Android combines all entries: every site with every path.
        data: [
          ...linkSites.map(({ protocol, hostname }) => ({
            scheme: protocol.slice(0, -1),
            host: hostname,
          })),
          ...WEB_PATH_PREFIXES.map((pathPrefix) => ({ pathPrefix })),
          ...WEB_PATHS.map((path) => ({ path })),
        ],
      },
    ],
  },
  web: { output: 'single', bundler: 'metro', favicon: './assets/favicon.png' },
  plugins: [
    // TIDEWICK_ROUTES builds a separate app from other routes, such as the UI kit's demo for
    // browser tests.
    ['expo-router', { root: process.env.TIDEWICK_ROUTES ?? 'src/app', sitemap: false }],
    'expo-secure-store',
    'expo-video',
    // The app only adds images to the album, so it needs no permission to read them.
    ['expo-media-library', { granularPermissions: [] }],
    // Used only for photos, which need no microphone.
    ['expo-image-picker', { microphonePermission: false }],
    // For playback in the background. The app plays only MP3, which doesn't need FFmpeg.
    ['react-native-audio-api', { disableFFmpeg: true }],
    './plugins/with-notification-buttons.js',
    './plugins/with-drawables.js',
    './plugins/with-cleartext.js',
    './plugins/with-config-changes.js',
    ['expo-splash-screen', { image: './assets/splash-icon.png', backgroundColor: '#474646' }],
  ],
  experiments: { typedRoutes: true, reactCompiler: true },
};

export default config;
