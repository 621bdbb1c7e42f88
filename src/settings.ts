/**
 * The build's settings. Each is read from the environment when the bundle is made, under the name
 * that stands here in full (the bundler replaces only literal names). The defaults lead to the
 * stand-in server and are for development only.
 */

/** Where the stand-in server listens unless told otherwise. */
export const STAND_IN_SERVER = 'http://localhost:8790';
