const { cpSync } = require('node:fs');
const { join } = require('node:path');

const { withDangerousMod } = require('expo/config-plugins');

/**
 * Copies the images that native screens, such as the carrier's login page, load by name to
 * Android's resources.
 */
module.exports = (config) =>
  withDangerousMod(config, [
    'android',
    (config) => {
      const { projectRoot, platformProjectRoot } = config.modRequest;
      const target = join(platformProjectRoot, 'app/src/main/res/drawable');
      cpSync(join(projectRoot, 'assets/drawables'), target, { recursive: true });
      return config;
    },
  ]);
