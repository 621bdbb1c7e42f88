// Enough to read and use an ordinary site, but not to lead the app itself away.
const SITE_SANDBOX = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';

/** What a frame allows the outside page of this address. */
export function siteSandbox(address: string): string {
  // A page of the app's own origin that kept it could lift its sandbox and reach into the app.
  const isOther = URL.canParse(address) && new URL(address).origin !== window.location.origin;
  return isOther ? `${SITE_SANDBOX} allow-same-origin` : SITE_SANDBOX;
}
