import { useEffect, useRef } from 'react';

import {
  getInfoSourceSearchErrorMsg,
  INFO_SOURCE_SEARCH_ERROR,
} from '@/components/channel/source-search-error';
import { ApiError } from '@/services/http/errors';
import { needsNoMessage } from '@/shell/toast-failure';
import { toast } from '@/ui/toast';

import type { useRssParser } from './use-rss-parser';

const DURATION = 2500;

/** Whether a search failed because its text is a link that the server can't add. */
export const isLinkError = (error: unknown): boolean =>
  error instanceof ApiError && error.code in INFO_SOURCE_SEARCH_ERROR;

type Detection = Pick<ReturnType<typeof useRssParser>, 'parseOutcome' | 'modalVisible'>;

/**
 * Shows a toast once if the server rejects a search, unless the link detection has handled the
 * link.
 */
export function useSearchErrors(
  error: Error | null,
  { parseOutcome, modalVisible }: Detection,
): void {
  const handled = useRef<Error>(null);
  useEffect(() => {
    if (!(error instanceof ApiError) || error === handled.current) return;
    const isLink = isLinkError(error);
    if (isLink && parseOutcome === 'polling' && !modalVisible) return;
    handled.current = error;
    if (isLink && (modalVisible || parseOutcome === 'failed' || parseOutcome === 'success')) return;
    if (!needsNoMessage(error)) toast.text(getInfoSourceSearchErrorMsg(error.code), DURATION);
  }, [error, parseOutcome, modalVisible]);
}
