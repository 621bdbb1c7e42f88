/**
 * Updates an element to equal `next`, and changes only the nodes that differ, so that the browser
 * repaints no others. The first `firstNode` nodes are missing in `next` and stay as they are.
 * Returns false if the elements have different tags or attributes.
 */
export function morph(old: Element, next: Element, firstNode = 0): boolean {
  if (!old.cloneNode().isEqualNode(next.cloneNode())) return false;
  let shown: ChildNode | null = old.childNodes[firstNode] ?? null;
  for (const child of [...next.childNodes]) {
    const following: ChildNode | null = shown && shown.nextSibling;
    if (!shown) old.append(child);
    else if (!shown.isEqualNode(child)) grow(shown, child);
    shown = following;
  }
  while (shown) {
    const following: ChildNode | null = shown.nextSibling;
    shown.remove();
    shown = following;
  }
  return true;
}

function grow(before: ChildNode, after: ChildNode) {
  if (before instanceof Text && after instanceof Text) {
    if (after.data.startsWith(before.data)) before.appendData(after.data.slice(before.length));
    else before.data = after.data;
  } else if (!(before instanceof Element && after instanceof Element && morph(before, after))) {
    before.replaceWith(after);
  }
}
