import type { OutlineTable } from './protocol';

const FIRST_COLUMN_PERCENT = { min: 12, max: 24 };

interface Cell {
  text?: string;
}

interface WidthOptions {
  /**
   * How far each width moves towards the mean, from 0 to 1. If it is 0, the widths are integers and
   * `limitFirstColumn` is ignored.
   */
  smoothing?: number;
  limitFirstColumn?: boolean;
}

/** Chinese characters are twice as wide as others. */
function textWidth(text = ''): number {
  let width = 0;
  for (const character of text) width += character >= '\u4e00' && character <= '\u9fa5' ? 2 : 1;
  return width;
}

/** Column widths in percent, in proportion to their text. Undefined for a table without text. */
export function computeCellWidthPercent(
  rows: Cell[][],
  { smoothing = 0, limitFirstColumn = true }: WidthOptions = {},
): number[] | undefined {
  const sums: number[] = [];
  for (const row of rows) {
    row.forEach(({ text }, column) => (sums[column] = (sums[column] ?? 0) + textWidth(text)));
  }
  const total = sums.reduce((sum, width) => sum + width, 0);
  if (total === 0) return undefined;
  const rounded = sums.map((width) => Math.round((width / total) * 100));
  if (smoothing === 0) return rounded;

  const mean = rounded.reduce((sum, width) => sum + width, 0) / rounded.length;
  const [first, ...others] = rounded.map((width) => width - (width - mean) * smoothing);
  if (!limitFirstColumn || others.length === 0) return [first!, ...others];
  const limited = Math.min(Math.max(first!, FIRST_COLUMN_PERCENT.min), FIRST_COLUMN_PERCENT.max);
  const othersTotal = others.reduce((sum, width) => sum + width, 0);
  return [limited, ...others.map((width) => width + ((first! - limited) * width) / othersTotal)];
}

export function computeTableWidths(
  kind: OutlineTable['kind'],
  rows: Cell[][],
): number[] | undefined {
  if (kind === 'grid') return computeCellWidthPercent(rows, { smoothing: 0.5 });
  const widths = computeCellWidthPercent(rows, { smoothing: 0.2, limitFirstColumn: false });
  const first = widths?.[0];
  if (!widths || first === undefined || widths.length === 1) return widths;
  if (first > 50) return [50, 50];
  return first < 16 ? [16, 84] : widths;
}
