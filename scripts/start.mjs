// Starts the stand-in server and the app in the browser, from a fresh clone on: `npm start`.
import { spawn } from 'node:child_process';
import { join } from 'node:path';

import { installPackages, ROOT, TOOL_ENV } from './setup.mjs';

installPackages();

// By themselves: `npx` in between would end without ending what it has started.
const run = (tool, ...args) =>
  spawn(process.execPath, [join(ROOT, 'node_modules/.bin', tool), ...args], {
    cwd: ROOT,
    stdio: 'inherit',
    env: TOOL_ENV,
  });
const children = [
  run('tsx', 'watch', 'server/main.ts'),
  run('expo', 'start', '--web', ...process.argv.slice(2)),
];
const stopAll = () => children.forEach((child) => child.kill());
for (const child of children) {
  child.on('exit', (code) => {
    stopAll();
    process.exitCode ||= code ?? 0;
  });
}
process.on('SIGINT', stopAll);
process.on('SIGTERM', stopAll);
