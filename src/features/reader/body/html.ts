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

const MARKER = /&lt;(\/?)hl&gt;/g;

/**
 * Turns the marks around highlighted words of an escaped text into elements. Marks that do not pair
 * up stay visible, all of them: nobody knows which one is missing.
 */
export function markHighlights(escaped: string): string {
  let depth = 0;
  for (const [, closing] of escaped.matchAll(MARKER)) {
    depth += closing ? -1 : 1;
    if (depth < 0) return escaped;
  }
  if (depth !== 0) return escaped;
  return escaped.replace(MARKER, (_, closing) => (closing ? '</span>' : '<span class="hl">'));
}
