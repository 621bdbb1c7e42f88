const { buildSync } = require('esbuild');
const { existsSync, readFileSync, renameSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');

const READER = join(module.path, '..', 'src', 'features', 'reader');
// The oldest web view in which the bundled scripts must run. tsconfig.pages.json rejects methods
// that this version lacks.
const TARGET = 'chrome79';
/** Methods that TARGET lacks. TypeScript checks neither packages nor the age of DOM methods. */
const MISSING_METHODS = /\.(?:at|findLast|findLastIndex|replaceAll|replaceChildren)\(/;

/**
 * KaTeX's stylesheet with embedded fonts, only as WOFF2, which every supported web view can read.
 */
function katexCss() {
  const path = require.resolve('katex/dist/katex.min.css');
  return readFileSync(path, 'utf8').replace(
    /src:url\(([^)]+\.woff2)\) format\("woff2"\)[^;}]*/g,
    (_, font) => {
      const data = readFileSync(join(dirname(path), font), 'base64');
      return `src:url(data:font/woff2;base64,${data}) format("woff2")`;
    },
  );
}

function bundle(entry, options) {
  const { outputFiles } = buildSync({
    entryPoints: [join(READER, entry)],
    bundle: true,
    minify: true,
    charset: 'ascii',
    target: TARGET,
    write: false,
    logLevel: 'warning',
    ...options,
  });
  const [{ text }] = outputFiles;
  const [missing] = MISSING_METHODS.exec(text) ?? [];
  if (missing) throw new Error(`${entry} calls ${missing}), which ${TARGET} lacks.`);
  return text;
}

/** Writes the texts as exports of a module that the app can import. */
function writeModule(folder, texts) {
  const code = Object.entries(texts)
    .map(([name, text]) => `export const ${name} = ${JSON.stringify(text)};\n`)
    .join('');
  const target = join(READER, folder, 'generated.js');
  if (existsSync(target) && readFileSync(target, 'utf8') === code) return;
  // Another process may be reading the file, so replace it in one step.
  const temporary = `${target}.${process.pid}`;
  writeFileSync(temporary, code);
  renameSync(temporary, target);
}

/**
 * Bundles the code that runs in web pages into strings: the article page's script and stylesheets,
 * and the script that finds passages in original pages. The configurations of Metro and Jest call
 * this, so no command has to be run by hand.
 */
module.exports = function buildPage() {
  const script = { format: 'iife' };
  writeModule('body/page', {
    RUNTIME_SOURCE: bundle('body/page/runtime.ts', { ...script, globalName: 'TwRuntime' }),
    BODY_CSS: bundle('body/page/body.css'),
    KATEX_CSS: katexCss(),
  });
  writeModule('original/page', {
    LOCATE_SOURCE: bundle('original/page/locate.ts', { ...script, globalName: 'TwLocate' }),
  });
};
