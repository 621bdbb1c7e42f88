/**
 * Makes an element that has grown like its newer form, touching only what differs: the browser then
 * lays out and paints no more than that. The newer form may lack the first nodes, which then stay as
 * they are. False when the two are of different kinds.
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
