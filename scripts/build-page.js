const { buildSync } = require('esbuild');
const { existsSync, readFileSync, renameSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');

const PAGE = join(module.path, '..', 'src', 'reader', 'body', 'page');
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
    entryPoints: [join(PAGE, entry)],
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

/**
 * Makes the article page's script and stylesheets into texts that the app can import. Whoever
 * bundles or tests the app calls this first, so no command has to be run by hand.
 */
module.exports = function buildPage() {
  const texts = {
    RUNTIME_SOURCE: bundle('runtime.ts', { format: 'iife', globalName: 'TwRuntime' }),
    BODY_CSS: bundle('body.css'),
    KATEX_CSS: katexCss(),
  };
  const code = Object.entries(texts)
    .map(([name, text]) => `export const ${name} = ${JSON.stringify(text)};\n`)
    .join('');
  const target = join(PAGE, 'generated.js');
  if (existsSync(target) && readFileSync(target, 'utf8') === code) return;
  // Another command may be reading the file.
  const draft = `${target}.${process.pid}`;
  writeFileSync(draft, code);
  renameSync(draft, target);
};
