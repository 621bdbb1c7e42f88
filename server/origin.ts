/**
 * Placeholder for the server's origin in stored URLs. Responses contain the real origin instead.
 */
export const ORIGIN = 'http://stand-in';
