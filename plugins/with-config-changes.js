const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * Configuration changes that the app handles itself, in addition to those of Expo's template. After
 * any other change, Android restarts the app at its first screen. The display density is left out
 * on purpose: without a restart, text and drawings on the screen would keep their old size.
 * "navigation" changes when a Bluetooth keyboard or page turner connects.
 */
const HANDLED_CHANGES = ['fontScale', 'locale', 'layoutDirection', 'navigation'];

module.exports = (config) =>
  withAndroidManifest(config, (config) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(config.modResults);
    const existing = activity.$['android:configChanges']?.split('|') ?? [];
    activity.$['android:configChanges'] = [...new Set([...existing, ...HANDLED_CHANGES])].join('|');
    // All texts are Chinese. On a phone set to Uyghur or Arabic, Android would mirror the layout,
    // but not the positions that the app calculates itself.
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(config.modResults);
    application.$['android:supportsRtl'] = 'false';
    return config;
  });
