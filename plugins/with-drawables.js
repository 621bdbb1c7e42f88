const { cpSync } = require('node:fs');
const { join } = require('node:path');

const { withDangerousMod } = require('expo/config-plugins');

/** Gives Android the pictures that native screens, such as the carrier's login, ask for by name. */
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
