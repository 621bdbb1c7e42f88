import { getHost } from './environment';
import { createClient } from './request';

/** The main API. Nearly all its paths start with `/api/tidewick/v1/`. */
export const publicClient = createClient(() => getHost('public'));

/** The older main API, paths under `/api/`. */
export const tidewickClient = createClient(() => getHost('tidewick'));

/** The account service. */
export const passportClient = createClient(() => getHost('passport'));
