const { cpSync } = require('node:fs');
const { join } = require('node:path');

const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const RECEIVER = 'app.tidewick.NotificationButtons';
const SOURCE = 'NotificationButtons.java';

/**
 * Up to Android 12, react-native-audio-api sends a broadcast when the user presses a button of the
 * playback notification, but doesn't handle it. This receiver does. Later versions of Android don't
 * use the broadcast.
 */
module.exports = (config) =>
  withDangerousMod(
    withAndroidManifest(config, (config) => {
      const application = AndroidConfig.Manifest.getMainApplicationOrThrow(config.modResults);
      const others = (application.receiver ?? []).filter(({ $ }) => $['android:name'] !== RECEIVER);
      const receiver = {
        $: { 'android:name': RECEIVER, 'android:exported': 'false' },
        'intent-filter': [
          { action: [{ $: { 'android:name': 'playback_notification_media_button' } }] },
        ],
      };
      application.receiver = [...others, receiver];
      return config;
    }),
    [
      'android',
      (config) => {
        const { projectRoot, platformProjectRoot } = config.modRequest;
        const folder = join(platformProjectRoot, 'app/src/main/java/app/tidewick');
        cpSync(join(projectRoot, 'plugins', SOURCE), join(folder, SOURCE));
        return config;
      },
    ],
  );
