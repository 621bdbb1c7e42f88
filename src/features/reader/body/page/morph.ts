/**
 * Updates an element to equal `next`, and changes only the nodes that differ, so that the browser
 * repaints no others. The first `skippedCount` nodes are missing in `next` and stay as they are.
 * Returns false if the elements have different tags or attributes.
 */
export function morph(old: Element, next: Element, skippedCount = 0): boolean {
  if (!old.cloneNode().isEqualNode(next.cloneNode())) return false;
  let oldChild: ChildNode | null = old.childNodes[skippedCount] ?? null;
  for (const child of [...next.childNodes]) {
    const nextOldChild: ChildNode | null = oldChild && oldChild.nextSibling;
    if (!oldChild) old.append(child);
    else if (!oldChild.isEqualNode(child)) updateNode(oldChild, child);
    oldChild = nextOldChild;
  }
  while (oldChild) {
    const nextOldChild: ChildNode | null = oldChild.nextSibling;
    oldChild.remove();
    oldChild = nextOldChild;
  }
  return true;
}

function updateNode(before: ChildNode, after: ChildNode) {
  if (before instanceof Text && after instanceof Text) {
    if (after.data.startsWith(before.data)) before.appendData(after.data.slice(before.length));
    else before.data = after.data;
  } else if (!(before instanceof Element && after instanceof Element && morph(before, after))) {
    before.replaceWith(after);
  }
}
