const FORMULA = '[role="math"]';

/** Returns the formula that contains a node, if any. */
const formulaAround = (node: Node) =>
  (node instanceof Element ? node : node.parentElement)?.closest(FORMULA);

/**
 * Copies formulas as TeX. The browser would copy the parts that KaTeX renders, with the denominator
 * before the numerator and invisible characters in between.
 */
export function copyWithTex(event: ClipboardEvent) {
  const selection = document.getSelection();
  if (!selection || selection.isCollapsed) return;
  const range = selection.getRangeAt(0).cloneRange();
  const first = formulaAround(range.startContainer);
  const last = formulaAround(range.endContainer);
  if (first) range.setStartBefore(first);
  if (last) range.setEndAfter(last);

  const copy = document.createElement('div');
  copy.append(range.cloneContents());
  const formulas = copy.querySelectorAll(FORMULA);
  if (formulas.length === 0) return;
  formulas.forEach((formula) => formula.replaceWith(formula.getAttribute('aria-label')!));
  // `innerText` only has line breaks while the element is in the document.
  document.body.append(copy);
  event.clipboardData?.setData('text/plain', copy.innerText);
  copy.remove();
  event.preventDefault();
}
