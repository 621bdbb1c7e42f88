// Starts the stand-in server and the app in the browser, from a fresh clone on: `npm start`.
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { parseArgs } from 'node:util';

import { installPackages, ROOT, TOOL_ENV } from './setup.mjs';

const USUAL_PORT = 8081;
const OPENERS = { darwin: 'open', win32: 'explorer' };

const isFree = (port) =>
  new Promise((resolve) => {
    const probe = createServer().on('error', () => resolve(false));
    probe.listen(port, () => probe.close(() => resolve(true)));
  });

async function freePort(from) {
  return (await isFree(from)) ? from : freePort(from + 1);
}

installPackages();

const args = process.argv.slice(2);
const options = { port: { type: 'string', short: 'p' } };
const asked = parseArgs({ args, options, strict: false }).values.port;
const port = asked ?? String(await freePort(USUAL_PORT));

// By themselves: `npx` in between would end without ending what it has started.
const run = (input, tool, ...words) =>
  spawn(process.execPath, [join(ROOT, 'node_modules/.bin', tool), ...words], {
    cwd: ROOT,
    stdio: [input, 'inherit', 'inherit'],
    // Expo would end where it can't open a browser.
    env: { ...TOOL_ENV, BROWSER: 'none' },
  });
const children = [
  // The keys are Expo's: the watcher would start the server anew at one, even at Ctrl+C.
  run('ignore', 'tsx', 'watch', 'server/main.ts'),
  run('inherit', 'expo', 'start', '--web', ...(asked ? [] : ['--port', port]), ...args),
];
const stopping = new AbortController();
function stopAll() {
  stopping.abort();
  children.forEach((child) => child.kill());
}
for (const child of children) {
  child.on('exit', (code) => {
    if (!stopping.signal.aborted) process.exitCode = code ?? 0;
    stopAll();
  });
}
process.on('SIGINT', stopAll);
process.on('SIGTERM', stopAll);

/** A browser that can't be opened is no failure: the address has been said. */
function openBrowser(address) {
  const opener = process.env.BROWSER || OPENERS[process.platform] || 'xdg-open';
  if (opener === 'none' || !process.stdout.isTTY) return;
  spawn(opener, [address], { stdio: 'ignore', detached: true })
    .on('error', () => {})
    .unref();
}

const address = `http://localhost:${port}`;
const { signal } = stopping;
while (!signal.aborted) {
  if (await fetch(`${address}/status`, { signal }).catch(() => null)) {
    console.log(`\n▸ The app runs at ${address}. If no browser opens, go there yourself.\n`);
    openBrowser(address);
    break;
  }
  await pause(300);
}
