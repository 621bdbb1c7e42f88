import { APP_SCHEME } from '@/brand';
import { LINK_SITES, SERVER_HOSTS } from '@/settings';

import { DIRECT_ROUTES, TAB_ROUTES } from './link-targets';

const SCHEME_PREFIX = `${APP_SCHEME}://`;
const WEB_BASE = SERVER_HOSTS.prod.h5;
const WEB_HOSTS = LINK_SITES.map((site) => new URL(site).hostname);
/** Parameters that screens show directly, before their data has loaded or instead of it. */
const DISPLAYED_PARAMETERS = /(name|title|icon|avatar|url)$/i;

interface Target {
  /** Starts with a slash. */
  path: string;
  /** Without the question mark. */
  query: string;
}

/** The route that an external link opens, or null if the app has none for it. */
export function resolveIntentUrl(link: string): string | null {
  const scheme = readSchemeLink(link);
  const web = readWebLink(link);
  return (
    (scheme && toRoute(scheme, findSchemeShareId(scheme))) ??
    (web && toRoute(web, findWebShareId(web)))
  );
}

/** Whether a route is a tab. The app switches to a tab instead of pushing it. */
export function isTabSwitchRoute(route: string): boolean {
  return TAB_ROUTES.some((tab) => tab === route);
}

function readSchemeLink(link: string): Target | null {
  if (!link.startsWith(SCHEME_PREFIX)) return null;
  const [path = '', query = ''] = link.slice(SCHEME_PREFIX.length).split('?');
  return { path: `/${path}`, query };
}

/** A path without a host counts as one on the product's own site. */
function readWebLink(link: string): Target | null {
  try {
    const { hostname, pathname, search } = new URL(link, WEB_BASE);
    if (!WEB_HOSTS.includes(hostname)) return null;
    return { path: pathname.replace(/^\/app\//, '/'), query: search.slice(1) };
  } catch {
    return null;
  }
}

function toRoute({ path, query }: Target, shareId: string | null): string | null {
  if (path === '/switch-tab') {
    const tab = TAB_ROUTES[Number.parseInt(readParameter(query, 'index') ?? '', 10)];
    if (tab) return tab;
  }
  // A shared subscription list belongs to another user, so it can only be loaded by its share id.
  const listShareId = path === '/my-subscriptions' ? readParameter(query, 'shareId') : null;
  const sharedId = shareId || listShareId;
  if (sharedId) return `/share-resolve?shareId=${encodeURIComponent(sharedId)}`;
  const route = DIRECT_ROUTES.find((each) => each === path);
  const identifiers = removeDisplayedParameters(query);
  return route ? route + (identifiers && `?${identifiers}`) : null;
}

/**
 * Anybody can write a link. It may choose what the app opens, but not show its own text or images
 * there.
 */
function removeDisplayedParameters(query: string): string {
  return query
    .replace(/[\t\n\r]/g, '') // The router's parser removes these, even inside a parameter's name.
    .split('&')
    .filter(
      (part) =>
        ![...new URLSearchParams(part).keys()].some((key) => DISPLAYED_PARAMETERS.test(key)),
    )
    .join('&');
}

function findSchemeShareId({ path, query }: Target): string | null {
  return /^\/(share$|Article\/|Topic\/)/.test(path) ? readParameter(query, 'shareId') : null;
}

function findWebShareId({ path, query }: Target): string | null {
  if (path === '/share-resolve') return readParameter(query, 'shareId');
  const [, id] = /^\/s\/([^/]+)/.exec(path) ?? [];
  try {
    return id ? decodeURIComponent(id) : null;
  } catch {
    return null;
  }
}

function readParameter(query: string, name: string): string | null {
  return new URLSearchParams(query).get(name);
}
