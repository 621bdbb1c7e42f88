import { parseSync, transformFileSync, traverse } from '@babel/core';
import { readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';

import { listFiles } from '../e2e/list-files';

/** The globals of JavaScript, and those that react-native-worklets adds on the UI thread. */
const ON_UI_THREAD = new Set([
  ...runInNewContext('Object.getOwnPropertyNames(globalThis)'),
  ...['global', 'console', 'performance', 'queueMicrotask'],
  ...['requestAnimationFrame', 'cancelAnimationFrame'],
  ...['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'],
]);

const MAY_HOLD_WORKLETS = /'(worklet|react-native-(reanimated|gesture-handler|worklets))'/;

/** The source texts of a file's worklets, as a phone's UI thread gets them. */
function workletsOf(file: string): string[] {
  const caller = { name: 'metro', platform: 'android', supportsReactCompiler: true };
  const { ast } = transformFileSync(file, { caller, ast: true, code: false }) ?? {};
  const texts: string[] = [];
  traverse(ast!, {
    ObjectProperty({ node: { key, value } }) {
      const isCode = key.type === 'Identifier' && key.name === 'code';
      if (isCode && value.type === 'StringLiteral' && value.value.startsWith('function ')) {
        texts.push(value.value);
      }
    },
  });
  return texts;
}

/**
 * The names that a worklet uses without declaring them. Captured names in parameter defaults are
 * among them, because these run before the worklet unpacks its captures.
 */
function freeNames(worklet: string): string[] {
  const names: string[] = [];
  traverse(parseSync(`(${worklet})`, { configFile: false })!, {
    Program: ({ scope }) => void names.push(...Object.keys(scope.globals)),
  });
  return names;
}

test('no worklet uses a name that doesn’t exist on the UI thread', () => {
  const worklets = listFiles('src')
    .filter((file) => /(?<!\.web|\.test)\.tsx?$/.test(file))
    .map((file) => `src/${file}`)
    .filter((file) => MAY_HOLD_WORKLETS.test(readFileSync(file, 'utf8')))
    .flatMap((file) => workletsOf(file).map((text) => ({ file, text })));
  expect(worklets).not.toEqual([]);

  const unknownNames = worklets.flatMap(({ file, text }) =>
    freeNames(text)
      .filter((name) => !ON_UI_THREAD.has(name))
      .map((name) => `${name} in ${file}`),
  );
  expect(unknownNames).toEqual([]);
});
