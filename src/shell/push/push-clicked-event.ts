import { resolveIntentUrl } from '@/shell/intents/resolve-intent-url';

const MAX_REPORTED_LINKS = 200;

const reportedLinks = new Set<string>();

interface ClickedLink {
  url: string;
  messageId?: string;
  title?: string;
  businessOperationCode?: string;
}

/** Whether a link belongs to a push campaign. */
export function isPushIntentUrl(link: string): boolean {
  return getPushPlan(link) !== '';
}

/**
 * Returns the analytics properties of an opened link, and marks the link as reported. Null if it is
 * empty or has already been reported.
 */
export function buildPushClickedEvent({
  url,
  messageId = '',
  title = '',
  businessOperationCode,
}: ClickedLink) {
  if (!url || reportedLinks.has(url)) return null;
  if (reportedLinks.size === MAX_REPORTED_LINKS) reportedLinks.clear();
  reportedLinks.add(url);
  return {
    message_id: messageId,
    title,
    push_url: url,
    resolved_route: resolveIntentUrl(url) ?? '',
    business_operation_code: businessOperationCode || getPushPlan(url),
  };
}

function getPushPlan(link: string): string {
  const [, query] = link.split('?');
  return new URLSearchParams(query).get('pushPlan') ?? '';
}
