const buildPage = require('./scripts/build-page');

buildPage();

// The days of the tests begin as their readers' do.
process.env.TZ = 'Asia/Shanghai';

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
  'eventsource-parser',
  'standard-navigation',
  'hono',
  '@hono',
].join('|');

/** @type {import('jest').Config} */
module.exports = {
  preset: 'jest-expo/android',
  // Worklets have a form of their own for tests.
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
  // A busy machine takes its time over a file's first render.
  testTimeout: 30_000,
};
