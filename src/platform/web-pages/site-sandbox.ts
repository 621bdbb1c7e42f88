// Enough to use an ordinary site, but the site can't navigate the app's own window.
const SITE_SANDBOX = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';

/** The `sandbox` attribute of an iframe that shows a third-party page. */
export function siteSandbox(address: string): string {
  // With `allow-same-origin`, a page on the app's own origin could remove its
  // sandbox and access the app.
  const isOtherOrigin = URL.canParse(address) && new URL(address).origin !== window.location.origin;
  return isOtherOrigin ? `${SITE_SANDBOX} allow-same-origin` : SITE_SANDBOX;
}
