const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * Android would restart the app, at its first page, for a change that it isn't said to take. The
 * display's density stays out: texts and drawings on the screen would keep their old size.
 */
const TAKEN = ['fontScale', 'locale', 'layoutDirection'];

module.exports = (config) =>
  withAndroidManifest(config, (config) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(config.modResults);
    const known = activity.$['android:configChanges']?.split('|') ?? [];
    activity.$['android:configChanges'] = [...new Set([...known, ...TAKEN])].join('|');
    return config;
  });
