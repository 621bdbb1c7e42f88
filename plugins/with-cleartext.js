const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** Many original pages and their pictures still stand on plain http, which Android blocks by default. */
module.exports = (config) =>
  withAndroidManifest(config, (config) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(config.modResults);
    application.$['android:usesCleartextTraffic'] = 'true';
    return config;
  });
