const buildPage = require('./scripts/build-page');

// Generates modules that the app imports: the scripts and styles of its web pages.
buildPage();

// The time zone of the app's users. Tests expect dates in it.
process.env.TZ = 'Asia/Shanghai';

/** Packages whose published code has to be transpiled before Jest can run it. */
const packagesToCompile = [
  '(jest-)?react-native',
  '@react-native(-community)?',
  'expo(nent)?',
  '@expo(nent)?',
  '@gorhom',
  '@noble',
  '@shopify',
  'posthog-react-native',
  '@posthog',
  'standard-navigation',
  'hono',
  '@hono',
].join('|');

/** @type {import('jest').Config} */
module.exports = {
  preset: 'jest-expo/android',
  // Selects the JavaScript version of react-native-worklets: Jest has no native modules.
  resolver: 'react-native-worklets/jest/resolver.js',
  setupFiles: ['./jest.setup.js'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  roots: ['<rootDir>/src', '<rootDir>/server', '<rootDir>/scripts'],
  testMatch: ['**/*.test.{ts,tsx}'],
  transformIgnorePatterns: [
    `/node_modules/(?!(${packagesToCompile}))`,
    '/node_modules/react-native-reanimated/plugin/',
  ],
  clearMocks: true,
  // On a busy machine, the first render in a test file can take many seconds.
  testTimeout: 30_000,
};
