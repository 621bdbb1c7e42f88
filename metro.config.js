const { readFileSync } = require('node:fs');

const { getDefaultConfig } = require('expo/metro-config');

const buildPage = require('./scripts/build-page');

buildPage();

const config = getDefaultConfig(__dirname);

// The settings and the app's configuration are written into the bundle's modules, so modules built
// with others don't count.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([
  settings.sort(),
  readFileSync(`${__dirname}/app.config.ts`, 'utf8'),
]);

module.exports = config;
