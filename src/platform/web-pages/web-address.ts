/** Whether an address is one of the web's own: anything else could run or open things here. */
export function isWebAddress(address: string): boolean {
  return /^https?:\/\/[^/]/i.test(address);
}
