const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (character) => ENTITIES[character]!);
}

const HIGHLIGHT_TAG = /&lt;(\/?)hl&gt;/g;

/**
 * Replaces the `<hl>` tags around highlighted words in escaped text with elements. If a tag is
 * missing, all of them stay visible as text, since it is unclear which words to highlight.
 */
export function markHighlights(escaped: string): string {
  let depth = 0;
  for (const tag of escaped.match(HIGHLIGHT_TAG) ?? []) {
    depth += tag.includes('/') ? -1 : 1;
    if (depth < 0) return escaped;
  }
  if (depth !== 0) return escaped;
  return escaped.replace(HIGHLIGHT_TAG, (_, closing) =>
    closing ? '</span>' : '<span class="hl">',
  );
}
