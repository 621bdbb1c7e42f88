import { getHost } from './environment';
import { createClient } from './request';

/** The main API. Nearly all its paths start with `/api/tidewick/v1/`. */
export const publicClient = createClient(() => getHost('public'));

/** The older API, which some requests still need. Its paths have no version. */
export const tidewickClient = createClient(() => getHost('tidewick'));

/** The account service. */
export const passportClient = createClient(() => getHost('passport'));
