// Everything that must hold before a change lands, from a fresh clone on: `npm test`.
import { installBrowser, installPackages, step, TOOL_ENV } from './setup.mjs';

// The browser tests expect the default settings, whatever a developer's .env says.
const env = { ...TOOL_ENV, EXPO_NO_DOTENV: '1' };
const npx = (title, ...args) => step(title, 'npx', ['--no-install', ...args], { env });

installPackages();
// An install does so too, unless its scripts are switched off.
npx('Patching packages', 'patch-package', '--error-on-fail');
installBrowser();
npx('Generating the route types', 'expo', 'customize', 'tsconfig.json');
npx('Checking types', 'tsc', '--noEmit');
npx('Checking types for old web views', 'tsc', '--noEmit', '-p', 'tsconfig.pages.json');
npx('Checking style', 'eslint', '.', '--max-warnings', '0');
npx('Checking format', 'prettier', '--check', '--log-level', 'warn', '.');
npx('Checking imports', 'depcruise', 'src', 'server');
npx('Running the unit tests', 'jest');
npx('Running the app as Android code', 'jest', '-c', 'phone-tests/jest.config.js');
npx('Building for the browser', 'expo', 'export', '--platform', 'web', '--output-dir', 'dist/web');
npx(
  'Bundling for Android',
  'expo',
  'export',
  '--platform',
  'android',
  '--output-dir',
  'dist/android',
);
step(
  'Building the kit page for the browser tests',
  'npx',
  ['--no-install', 'expo', 'export', '--platform', 'web', '--output-dir', 'dist/kit'],
  { env: { ...env, TIDEWICK_ROUTES: 'e2e/kit' } },
);
// A busy machine now and then swallows a gesture; the report names what needed another run.
npx('Running the browser tests', 'playwright', 'test', '--retries', '2');
console.log('\n✓ All checks passed.');
