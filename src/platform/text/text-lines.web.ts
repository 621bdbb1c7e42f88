import { useEffectEvent, useLayoutEffect, useState } from 'react';

import { groupIntoLines, type TextLine, type TextPiece } from './text-line-groups';

export function useTextLines(onLines: (lines: TextLine[]) => void) {
  const [element, setElement] = useState<HTMLElement | null>(null);
  const report = useEffectEvent(onLines);

  useLayoutEffect(() => {
    if (!element) return;
    let lastReport = '';
    function measure(text: HTMLElement) {
      const lineHeight = parseFloat(getComputedStyle(text).lineHeight);
      const lines = groupIntoLines(renderedPieces(text)).map((line) => ({
        ...line,
        height: lineHeight || line.height,
      }));
      const serialized = JSON.stringify(lines);
      if (serialized === lastReport) return;
      lastReport = serialized;
      report(lines);
    }
    const sizeObserver = new ResizeObserver(() => measure(element));
    const textObserver = new MutationObserver(() => measure(element));
    sizeObserver.observe(element);
    textObserver.observe(element, { subtree: true, childList: true, characterData: true });
    return () => {
      sizeObserver.disconnect();
      textObserver.disconnect();
    };
  }, [element]);

  return { ref: setElement };
}

/** The text's characters with their positions, without those hidden by `numberOfLines`. */
function renderedPieces(element: HTMLElement): TextPiece[] {
  const { bottom } = element.getBoundingClientRect();
  const pieces: TextPiece[] = [];
  const range = document.createRange();
  const nodes = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  while (nodes.nextNode()) {
    const node = nodes.currentNode as Text;
    let start = 0;
    for (const text of node.data) {
      range.setStart(node, start);
      range.setEnd(node, (start += text.length));
      const rect = range.getClientRects()[0];
      if (rect && rect.top + rect.height / 2 < bottom) {
        const { left, right, top, bottom } = rect;
        pieces.push({ text, left, right, top, bottom });
      }
    }
  }
  return pieces;
}
