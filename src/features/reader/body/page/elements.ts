export function createElement(className: string, html = ''): HTMLElement {
  const element = document.createElement('div');
  element.className = className;
  element.innerHTML = html;
  return element;
}

/** Changes an element's content only if it differs, so that a selection in it survives. */
export function fill(element: HTMLElement, html: string) {
  if (contents.get(element) === html) return;
  contents.set(element, html);
  element.innerHTML = html;
}

const contents = new WeakMap<HTMLElement, string>();
