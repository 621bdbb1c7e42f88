// Lets this file import the TypeScript constants it shares with the app.
import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { version } from './package.json';
import { APP_ID, APP_SCHEME, BRAND_NAME } from './src/brand';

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
  },
  web: { output: 'single', bundler: 'metro', favicon: './assets/favicon.png' },
  plugins: [
    // Another folder of routes makes a page of its own, such as the kit that browser tests look at.
    ['expo-router', { root: process.env.TIDEWICK_ROUTES ?? 'src/app' }],
    'expo-secure-store',
    'expo-video',
    './plugins/with-drawables.js',
    ['expo-splash-screen', { image: './assets/splash-icon.png', backgroundColor: '#474646' }],
  ],
  experiments: { typedRoutes: true, reactCompiler: true },
};

export default config;
