export interface TextLine {
  text: string;
  width: number;
  height: number;
}

/** A drawn piece of text and its place in the window. */
export interface TextPiece {
  text: string;
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** Puts the pieces of a text, in reading order, together to the lines in which they are drawn. */
export function groupIntoLines(pieces: TextPiece[]): TextLine[] {
  const lines: TextPiece[] = [];
  for (const piece of pieces) {
    const line = lines.at(-1);
    // Smaller and larger text of one line overlap; the next line's middle lies below this one.
    if (line && (piece.top + piece.bottom) / 2 < line.bottom) {
      line.text += piece.text;
      line.left = Math.min(line.left, piece.left);
      line.right = Math.max(line.right, piece.right);
      line.top = Math.min(line.top, piece.top);
      line.bottom = Math.max(line.bottom, piece.bottom);
    } else {
      lines.push({ ...piece });
    }
  }
  return lines.map(({ text, left, right, top, bottom }) => ({
    text,
    width: right - left,
    height: bottom - top,
  }));
}
