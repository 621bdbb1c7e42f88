export interface TextLine {
  text: string;
  width: number;
  height: number;
}

/** A rendered piece of text and its position in the window. */
export interface TextPiece {
  text: string;
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** Groups pieces of text, given in reading order, into the lines in which they are rendered. */
export function groupIntoLines(pieces: TextPiece[]): TextLine[] {
  const lines: TextPiece[] = [];
  for (const piece of pieces) {
    const line = lines.at(-1);
    // The middle of a piece is above the line's bottom if both are on the same line, even with
    // different font sizes. On the next line, it is below.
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
