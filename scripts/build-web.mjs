// Builds what the browser tests open: the app and the pages of e2e/kit. `npm run e2e` runs this
// first.
import { testStep } from './setup.mjs';

const build = (title, folder, env) =>
  testStep(title, 'expo', ['export', '--platform', 'web', '--output-dir', folder], env);

build('Building for the browser', 'dist/web');
build('Building the kit page for the browser tests', 'dist/kit', { TIDEWICK_ROUTES: 'e2e/kit' });
