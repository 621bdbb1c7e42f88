import { EntryType } from '@/services/api/types/enums';

/** Whether readers are led from an outline point to its passage in the original page. */
export const ENABLE_WEB_LOCATE: boolean = true;

export function canOpenOriginal(entryType?: EntryType, url?: string | null): boolean {
  return entryType !== EntryType.Pdf && /^https?:\/\//.test(url?.trim() ?? '');
}

export function readOriginalLabel(entryType?: EntryType, sourceCount = 0): string {
  return entryType === EntryType.Multi && sourceCount > 1 ? '查看来源文章' : '阅读原文';
}

/** The host that an address names, '' when there is none. */
export function extractHostname(url: string): string {
  const authority =
    url
      .trim()
      .replace(/^.*?:\/\//s, '')
      .split(/[/?#]/)[0] ?? '';
  const host = authority.replace(/^.*@/s, '').split(':')[0] ?? '';
  return /^\S*\.\S*$/.test(host) ? host : '';
}

/** Whether a failed load is that of the page itself, not of a picture or a script in it. */
export function isMainDocumentHttpError(
  failedUrl?: string,
  mainUrl?: string,
  status?: number,
): boolean {
  return Boolean(failedUrl) && failedUrl === mainUrl && (status ?? 0) >= 400;
}

/** Whether originals open inside the app; elsewhere the system's browser shows them. */
export function shouldUseInAppWebView(platform: string): boolean {
  return platform === 'android' || platform === 'ios';
}

/** Whether two addresses differ in their query and fragment at most. */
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
