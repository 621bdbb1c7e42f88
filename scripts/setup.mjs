import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

import { findChromium } from './chromium.mjs';

export const ROOT = join(dirname(fileURLToPath(import.meta.url)), '..');

export const TOOL_ENV = {
  ...process.env,
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
};

/** The tests expect the default settings, so a developer's .env is ignored. */
const TEST_ENV = { ...TOOL_ENV, EXPO_NO_DOTENV: '1' };

/** By command, for packages whose name differs from it. */
const PACKAGE_NAMES = {
  depcruise: 'dependency-cruiser',
  playwright: '@playwright/test',
  tsc: 'typescript',
};

/**
 * The script that Node runs for a command such as `expo`. The files in `node_modules/.bin` can't be
 * used for this: on Windows they are shell scripts.
 */
export function toolPath(command) {
  const folder = join(ROOT, 'node_modules', PACKAGE_NAMES[command] ?? command);
  const { bin } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  return join(folder, typeof bin === 'string' ? bin : bin[command]);
}

/** Runs one step. If it fails, shows the hint, if there is one, and ends the process. */
function step(title, command, args, { hint, ...options } = {}) {
  console.log(`\n▸ ${title}`);
  const result = spawnSync(command, args, {
    cwd: ROOT,
    stdio: 'inherit',
    env: TOOL_ENV,
    ...options,
  });
  if (result.status === 0) return;
  const why = result.error ? ` (${result.error.message})` : '';
  console.error(`\n✗ ${title} failed${why}.${hint ? ` ${hint}` : ''}`);
  process.exit(1);
}

/** Runs a command of an installed package as one step of the tests. */
export function testStep(title, command, args, env = {}) {
  step(title, process.execPath, [toolPath(command), ...args], { env: { ...TEST_ENV, ...env } });
}

/**
 * Installs the packages if the lock file or a patch has changed since they were last installed.
 * Ends the process if Node is too old.
 */
export function installPackages() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    console.error(`Node 20.19 or newer is needed; this is ${process.version}.`);
    process.exit(1);
  }
  const markFile = join(ROOT, 'node_modules', '.installed-lock');
  const hash = createHash('sha256').update(readFileSync(join(ROOT, 'package-lock.json')));
  for (const patch of readdirSync(join(ROOT, 'patches')).sort()) {
    hash.update(readFileSync(join(ROOT, 'patches', patch)));
  }
  const installed = hash.digest('hex');
  if (existsSync(markFile) && readFileSync(markFile, 'utf8') === installed) return;
  // On Windows npm is a batch file, which only a shell can run.
  step('Installing packages', 'npm ci --no-audit --no-fund', [], {
    shell: true,
    hint: 'Check the network connection and run the command again.',
  });
  writeFileSync(markFile, installed);
}

/**
 * Makes sure that there is a browser for the tests. Without one, installs Chromium if this user is
 * root and has apt-get, else ends the process with instructions.
 */
export function installBrowser() {
  if (findChromium()) return;
  const hasApt = spawnSync('apt-get', ['--version'], { stdio: 'ignore' }).status === 0;
  if (hasApt && process.getuid?.() === 0) {
    const env = { ...TOOL_ENV, DEBIAN_FRONTEND: 'noninteractive' };
    step('Reading the package lists', 'apt-get', ['update', '-qq'], { env });
    step('Installing Chromium', 'apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-cjk'], {
      env,
    });
  }
  if (findChromium()) return;
  console.error(
    'The browser tests need Chromium, Chrome or Edge. Install one (Debian: apt install chromium; ' +
      'macOS: brew install --cask google-chrome), or name its program in CHROMIUM_PATH.',
  );
  process.exit(1);
}
