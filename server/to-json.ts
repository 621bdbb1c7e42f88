/** The app doesn't read these as zero or false when they are missing. */
const ALWAYS_SENT = new Set([
  'code',
  'can_cancel',
  'include_subscribed_topics',
  'inner_source_type',
  'is_slide_reader',
  'is_text',
  'is_translated',
  'last_7_article_count',
  'pre_filter_last_7_count',
]);

/** Writes a response like a server in Go, which leaves out zeros, false and empty texts. */
export const toJson = (response: object): string =>
  JSON.stringify(response, function (this: unknown, key, value) {
    const isZero = value === 0 || value === false || value === '';
    return isZero && !Array.isArray(this) && !ALWAYS_SENT.has(key) ? undefined : value;
  });
