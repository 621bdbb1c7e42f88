// Starts the stand-in server and the app in the browser: `npm start`. Also works in a fresh clone.
import { spawn, spawnSync } from 'node:child_process';
import { createServer } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';
import { parseArgs } from 'node:util';

import { installPackages, ROOT, TOOL_ENV, toolPath } from './setup.mjs';

const USUAL_PORT = 8081;
const SERVER_PORT = Number(process.env.PORT) || 8790;
const OPENERS = { darwin: 'open', win32: 'explorer' };

const isFree = (port) =>
  new Promise((resolve) => {
    const probe = createServer().on('error', () => resolve(false));
    probe.listen(port, () => probe.close(() => resolve(true)));
  });

async function freePort(from) {
  return (await isFree(from)) ? from : freePort(from + 1);
}

if (!(await isFree(SERVER_PORT))) {
  console.error(
    `Port ${SERVER_PORT}, which the stand-in server needs, is in use, probably by another ` +
      '`npm start` or `npm run server`. Stop that program, or set PORT to a free port.',
  );
  process.exit(1);
}
installPackages();

const args = process.argv.slice(2);
const options = { port: { type: 'string', short: 'p' } };
const givenPort = parseArgs({ args, options, strict: false }).values.port;
const port = givenPort ?? String(await freePort(USUAL_PORT));

// Doesn't use `npx`, which would end without stopping the processes that it has started.
const run = (input, command, ...words) =>
  spawn(process.execPath, [toolPath(command), ...words], {
    cwd: ROOT,
    stdio: [input, 'inherit', 'inherit'],
    env: {
      // Without this, the app would look for the server at the usual port.
      ...(process.env.PORT && { EXPO_PUBLIC_STAND_IN_SERVER: `http://localhost:${SERVER_PORT}` }),
      ...TOOL_ENV,
      // Expo would exit where it can't open a browser.
      BROWSER: 'none',
      // Puts all screens into one bundle. Otherwise the second screen would have to wait for
      // another build.
      EXPO_NO_METRO_LAZY: '1',
    },
  });
const children = [
  // Only Expo reads the keyboard: `tsx watch` restarts the server at any key, even at Ctrl+C.
  run('ignore', 'tsx', 'watch', 'server/main.ts'),
  run('inherit', 'expo', 'start', '--web', ...(givenPort ? [] : ['--port', port]), ...args),
];
const stopping = new AbortController();
const { signal } = stopping;
function killChildren() {
  for (const child of children) {
    // Windows doesn't pass a signal on to the processes that the child has started.
    if (process.platform === 'win32')
      spawnSync('taskkill', ['/pid', String(child.pid), '/t', '/f']);
    else child.kill();
  }
}
/** Stops everything. With a delay, the children first have time to end by themselves. */
function stop(delay = 0) {
  if (signal.aborted) return;
  stopping.abort();
  setTimeout(killChildren, delay).unref();
}
for (const child of children) {
  child.on('exit', (code) => {
    if (!signal.aborted) process.exitCode = code ?? 0;
    stop();
  });
}
// The terminal sends Ctrl+C to the children, too. After a second signal, `tsx` prints a warning.
process.on('SIGINT', () => stop(2000));
process.on('SIGTERM', () => stop());

/**
 * Requests the page and its script like a browser, so that the bundle is built before the browser
 * opens.
 */
async function buildBundle(address) {
  const page = await fetch(address, { signal }).then((response) => response.text());
  const [, source = ''] = /<script src="([^"]+)"/.exec(page) ?? [];
  const script = new URL(source.replaceAll('&amp;', '&'), address);
  await fetch(script, { signal }).then((response) => response.arrayBuffer());
}

/** If no browser can be opened, the printed address is enough. */
function openBrowser(address) {
  const opener = process.env.BROWSER || OPENERS[process.platform] || 'xdg-open';
  if (opener === 'none' || !process.stdout.isTTY) return;
  spawn(opener, [address], { stdio: 'ignore', detached: true })
    .on('error', () => {})
    .unref();
}

const address = `http://localhost:${port}`;
while (!signal.aborted && !(await fetch(`${address}/status`, { signal }).catch(() => null))) {
  await pause(300);
}
if (!signal.aborted) {
  console.log(
    '\n▸ Building the app. The first time this can take a minute, later a few seconds.\n',
  );
  // If the build fails, the page shows why.
  await buildBundle(address).catch(() => {});
}
if (!signal.aborted) {
  console.log(`\n▸ The app runs at ${address}. If no browser opens, go there yourself.\n`);
  openBrowser(address);
}
