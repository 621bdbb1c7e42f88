const compiled = [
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
  setupFiles: ['./jest.setup.js'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  testMatch: ['<rootDir>/{src,server,scripts}/**/*.test.{ts,tsx}'],
  transformIgnorePatterns: [
    `/node_modules/(?!(${compiled}))`,
    '/node_modules/react-native-reanimated/plugin/',
  ],
  clearMocks: true,
};
