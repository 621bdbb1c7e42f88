// Runs all checks that a change must pass: `npm test`. Also works in a fresh clone.
import { installBrowser, installPackages, testStep } from './setup.mjs';

installPackages();
// `npm ci` also patches the packages, unless install scripts are switched off.
testStep('Patching packages', 'patch-package', ['--error-on-fail']);
installBrowser();
testStep('Generating the route types', 'expo', ['customize', 'tsconfig.json']);
testStep('Checking types', 'tsc', ['--noEmit']);
testStep('Checking types for phones', 'tsc', ['--noEmit', '-p', 'tsconfig.app.json']);
testStep('Checking types for old web views', 'tsc', ['--noEmit', '-p', 'tsconfig.pages.json']);
testStep('Checking style', 'eslint', ['.', '--max-warnings', '0']);
testStep('Checking format', 'prettier', ['--check', '--log-level', 'warn', '.']);
testStep('Checking imports', 'depcruise', ['src', 'server']);
testStep('Running the unit tests', 'jest', []);
testStep('Running the app as Android code', 'jest', ['-c', 'phone-tests/jest.config.js']);
testStep('Bundling for Android', 'expo', [
  'export',
  '--platform',
  'android',
  '--output-dir',
  'dist/android',
]);
await import('./build-web.mjs');
// A busy machine now and then drops a gesture. The report names the tests that needed a retry.
testStep('Running the browser tests', 'playwright', ['test', '--retries', '2']);
console.log('\n✓ All checks passed.');
