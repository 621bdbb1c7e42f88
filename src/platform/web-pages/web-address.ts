/**
 * Only http(s): other URLs, such as `javascript:` or `file:`, could run scripts
 * or open local files.
 */
export function isWebAddress(address: string): boolean {
  return /^https?:\/\/[^/]/i.test(address);
}
