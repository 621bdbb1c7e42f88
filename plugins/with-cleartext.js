const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * Allows plain HTTP, which Android blocks by default: many original articles and images need it.
 */
module.exports = (config) =>
  withAndroidManifest(config, (config) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(config.modResults);
    application.$['android:usesCleartextTraffic'] = 'true';
    return config;
  });
