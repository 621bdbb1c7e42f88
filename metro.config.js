const { readFileSync } = require('node:fs');

const { getDefaultConfig } = require('expo/metro-config');

const buildPage = require('./scripts/build-page');

// Generates modules that the app imports: the scripts and styles of its web pages.
buildPage();

const config = getDefaultConfig(__dirname);

// Metro inlines the EXPO_PUBLIC_ variables and the app's configuration into the modules that it
// caches, so each combination needs a cache of its own.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([
  settings.sort(),
  readFileSync(`${__dirname}/app.config.ts`, 'utf8'),
]);

// Run a module when it is first used, not when it is imported: starting the app needs little more
// than half of them. A module with side effects must therefore be imported by a bare `import
// './module'`.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// Reanimated prepares layout animations (`entering`, `exiting`, `layout`) when the first animated
// view is created, which slows down the app's start on phones. Prepare them when the first such
// animation is set instead.
const replacements = {
  '../layoutReanimation/animationsManager': { type: 'empty' },
  '../UpdateLayoutAnimations': {
    type: 'sourceFile',
    filePath: require.resolve('./src/platform/layout-animations.js'),
  },
};
config.resolver.resolveRequest = (context, name, platform) =>
  replacements[name] ?? context.resolveRequest(context, name, platform);

module.exports = config;
