const { buildSync } = require('esbuild');
const { existsSync, readFileSync, renameSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');

const READER = join(module.path, '..', 'src', 'features', 'reader');
// The oldest web view that runs the scripts. tsconfig.pages.json refuses methods that it lacks.
const TARGET = 'chrome87';

/** The formulas' stylesheet with its fonts inside, each in the one format that every reader has. */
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
  return outputFiles[0].text;
}

/** Writes texts as a module that the app can import. */
function write(folder, texts) {
  const code = Object.entries(texts)
    .map(([name, text]) => `export const ${name} = ${JSON.stringify(text)};\n`)
    .join('');
  const target = join(READER, folder, 'generated.js');
  if (existsSync(target) && readFileSync(target, 'utf8') === code) return;
  // Another command may be reading the file.
  const draft = `${target}.${process.pid}`;
  writeFileSync(draft, code);
  renameSync(draft, target);
}

/**
 * Makes texts of what runs in web pages: the article page's script and stylesheets, and the script
 * that finds passages in original pages. Whoever bundles or tests the app calls this first, so no
 * command has to be run by hand.
 */
module.exports = function buildPage() {
  const script = { format: 'iife' };
  write('body/page', {
    RUNTIME_SOURCE: bundle('body/page/runtime.ts', { ...script, globalName: 'TwRuntime' }),
    BODY_CSS: bundle('body/page/body.css'),
    KATEX_CSS: katexCss(),
  });
  write('original/page', {
    LOCATE_SOURCE: bundle('original/page/locate.ts', { ...script, globalName: 'TwLocate' }),
  });
};
