// Lets this file import the TypeScript constants it shares with the app.
import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { version } from './package.json';
import { APP_ID, APP_SCHEME, BRAND_NAME } from './src/brand';
import { LINK_SITES } from './src/settings';
import { WEB_FOLDERS, WEB_PATHS } from './src/shell/intents/link-targets';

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
    // Only the development tools draw over other apps.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
    intentFilters: [
      {
        action: 'VIEW',
        category: ['BROWSABLE', 'DEFAULT'],
        autoVerify: true,
        // Android joins them: any of the sites with any of the paths.
        data: [
          ...linkSites.map(({ protocol, hostname }) => ({
            scheme: protocol.slice(0, -1),
            host: hostname,
          })),
          ...WEB_FOLDERS.map((pathPrefix) => ({ pathPrefix })),
          ...WEB_PATHS.map((path) => ({ path })),
        ],
      },
    ],
  },
  web: { output: 'single', bundler: 'metro', favicon: './assets/favicon.png' },
  plugins: [
    // Another folder of routes makes a page of its own, such as the kit that browser tests look at.
    ['expo-router', { root: process.env.TIDEWICK_ROUTES ?? 'src/app', sitemap: false }],
    'expo-secure-store',
    'expo-video',
    // The app adds pictures to the album and reads none.
    ['expo-media-library', { granularPermissions: [] }],
    // For photos only, which need no sound.
    ['expo-image-picker', { microphonePermission: false }],
    // Keeps the app playing in the background; MP3 needs none of the larger decoders.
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
