export function createElement(className: string, html = ''): HTMLElement {
  const element = document.createElement('div');
  element.className = className;
  element.innerHTML = html;
  return element;
}

/** Sets an element's HTML only if it has changed, so that a text selection in it is kept. */
export function fill(element: HTMLElement, html: string) {
  if (contents.get(element) === html) return;
  contents.set(element, html);
  element.innerHTML = html;
}

const contents = new WeakMap<HTMLElement, string>();
