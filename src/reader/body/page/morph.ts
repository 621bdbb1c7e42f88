/**
 * Makes an element that has grown like its newer form, touching only what differs: the browser then
 * lays out and paints no more than that. False when they are of different kinds.
 */
export function morph(old: Element, next: Element): boolean {
  if (!old.cloneNode().isEqualNode(next.cloneNode())) return false;
  const [before, after] = [[...old.childNodes], [...next.childNodes]];
  after.forEach((child, index) => {
    const shown = before[index];
    if (!shown) old.append(child);
    else if (!shown.isEqualNode(child)) grow(shown, child);
  });
  before.slice(after.length).forEach((surplus) => surplus.remove());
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
