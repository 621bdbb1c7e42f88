const FORMULA = '[role="math"]';

const elementAround = (node: Node) => (node instanceof Element ? node : node.parentElement!);

/** Returns the formula that contains a node, if any. */
const formulaAround = (node: Node) => elementAround(node).closest(FORMULA);

/**
 * Copies formulas as TeX. The browser would copy the parts that KaTeX renders, with the denominator
 * before the numerator and invisible characters in between.
 */
export function copyWithTex(event: ClipboardEvent) {
  const selection = document.getSelection();
  if (!selection || selection.isCollapsed) return;
  const { startContainer, startOffset, endContainer, endOffset } = selection.getRangeAt(0);
  // A new range, because Firefox loses text when a clone of the selected one is extended.
  const range = document.createRange();
  range.setStart(startContainer, startOffset);
  range.setEnd(endContainer, endOffset);
  const first = formulaAround(startContainer);
  const last = formulaAround(endContainer);
  if (first) range.setStartBefore(first);
  if (last) range.setEndAfter(last);

  const copy = document.createElement('div');
  // Keeps the line breaks of texts that are only partly selected.
  copy.style.whiteSpace = getComputedStyle(elementAround(range.commonAncestorContainer)).whiteSpace;
  copy.append(range.cloneContents());
  // "Select all" also selects the hidden tab.
  copy.querySelectorAll('#tw-track > :not([data-visible])').forEach((pane) => pane.remove());
  const formulas = copy.querySelectorAll(FORMULA);
  if (formulas.length === 0) return;
  formulas.forEach((formula) => formula.replaceWith(formula.getAttribute('aria-label')!));
  // `innerText` only has line breaks while the element is in the document.
  document.body.append(copy);
  event.clipboardData?.setData('text/plain', copy.innerText);
  copy.remove();
  event.preventDefault();
}
