const preset = require('jest-expo/android/jest-preset');

const unitConfig = require('../jest.config');

const [babel, { caller }] = preset.transform['\\.[jt]sx?$'];

/** @type {import('jest').Config} */
module.exports = {
  ...unitConfig,
  rootDir: '..',
  roots: ['<rootDir>/phone-tests'],
  setupFiles: [...unitConfig.setupFiles, './phone-tests/native-side.ts'],
  // Compiles the code as in a build for phones.
  transform: {
    '^(?!.*node_modules).*\\.tsx?$': [
      babel,
      { caller: { ...caller, supportsReactCompiler: true } },
    ],
  },
  // The app and the server use only this fake clock, so a busy machine can't change the results.
  fakeTimers: {
    enableGlobally: true,
    now: Date.parse('2026-03-12T10:00:00+08:00'),
    doNotFake: ['nextTick', 'queueMicrotask'],
  },
  // Without a cache, Jest first compiles the whole app, which can take minutes.
  testTimeout: 600_000,
};
