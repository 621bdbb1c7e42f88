import { EntryType } from '@/services/api/types/enums';

/** Feature flag: outline points link to their passage in the original page. */
export const ENABLE_WEB_LOCATE: boolean = true;

export function canOpenOriginal(entryType?: EntryType, url?: string | null): boolean {
  return entryType !== EntryType.Pdf && /^https?:\/\//.test(url?.trim() ?? '');
}

export function readOriginalLabel(entryType?: EntryType, sourceCount = 0): string {
  return entryType === EntryType.Multi && sourceCount > 1 ? '查看来源文章' : '阅读原文';
}

/** Returns the URL's host name, or '' if there is none or it has no dot. */
export function extractHostname(url: string): string {
  const authority =
    url
      .trim()
      .replace(/^.*?:\/\//s, '')
      .split(/[/?#]/)[0] ?? '';
  const host = authority.replace(/^.*@/s, '').split(':')[0] ?? '';
  return /^\S*\.\S*$/.test(host) ? host : '';
}

/** Whether a failed request was for the page itself, not for an image or script in it. */
export function isMainDocumentHttpError(
  failedUrl?: string,
  mainUrl?: string,
  status?: number,
): boolean {
  return Boolean(failedUrl) && failedUrl === mainUrl && (status ?? 0) >= 400;
}

/** Whether the platform has a web view, in which the app can open all original pages. */
export function shouldUseInAppWebView(platform: string): boolean {
  return platform === 'android' || platform === 'ios';
}

/** Whether two URLs have the same host name and path. */
export function isSameDocument(one: string, other: string): boolean {
  return (
    extractHostname(one) === extractHostname(other) &&
    extractPathname(one) === extractPathname(other)
  );
}

function extractPathname(url: string): string {
  const [, path] = /^[a-z][a-z\d+.-]*:\/\/[^/?#]*([^?#]*)/i.exec(url) ?? [];
  return path === undefined ? '' : path || '/';
}
