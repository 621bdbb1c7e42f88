import type { OutlineTable } from '@/features/reader/body/protocol';

import { SWIPE_ICON } from './icons';
import { renderRichText } from './markdown';

/** Narrower columns are hard to read, so the table scrolls horizontally instead. */
const MIN_COLUMN_PX = 84;

interface Cell {
  text: string;
  row: number;
  column: number;
  colSpan: number;
  rowSpan: number;
}

/** Returns the cells to render: merged ranges become one cell, short rows are filled up. */
export function layOutCells({ cells, merge = [] }: Pick<OutlineTable, 'cells' | 'merge'>) {
  const columns = Math.max(0, ...cells.map((row) => row.length));
  const covered = cells.map(() => new Set<number>());
  return cells.map((texts, row) => {
    const rowCells: Cell[] = [];
    for (let column = 0; column < columns; column++) {
      if (covered[row]!.has(column)) continue;
      const mergedRange = merge.find(
        ({ startRow, startCol }) => startRow === row && startCol === column,
      );
      const colSpan = Math.min(Math.max(mergedRange?.colSpan ?? 1, 1), columns - column);
      const rowSpan = Math.min(Math.max(mergedRange?.rowSpan ?? 1, 1), cells.length - row);
      for (let coveredRow = row; coveredRow < row + rowSpan; coveredRow++) {
        for (let coveredColumn = column; coveredColumn < column + colSpan; coveredColumn++)
          covered[coveredRow]!.add(coveredColumn);
      }
      rowCells.push({ text: texts[column] ?? '', row, column, colSpan, rowSpan });
    }
    return rowCells;
  });
}

function renderCell({ text, row, column, colSpan, rowSpan }: Cell) {
  const tag = row === 0 ? 'th' : 'td';
  const [cellClass, textClass] =
    row === 0
      ? ['ct-table-cell ct-table-cell--header', 'ct-table-header-text']
      : ['ct-table-cell', 'ct-table-cell-text'];
  const spans = `${colSpan > 1 ? ` colspan="${colSpan}"` : ''}${rowSpan > 1 ? ` rowspan="${rowSpan}"` : ''}`;
  const innerAttribute = column > 0 ? ' data-inner' : '';
  return `<${tag} class="${cellClass}"${innerAttribute}${spans}><span class="${textClass}">${renderRichText(text)}</span></${tag}>`;
}

function renderGrid(table: OutlineTable) {
  const rows = layOutCells(table)
    .map(
      (cells, row) =>
        `<tr class="ct-table-row${row === 0 ? ' ct-table-row--header' : ''}">${cells.map(renderCell).join('')}</tr>`,
    )
    .join('');
  const columns = Math.max(0, ...table.cells.map((row) => row.length));
  const widths = table.widths ?? Array<number>(columns).fill(100 / columns);
  const total = widths.reduce((sum, width) => sum + width, 0);
  const narrowest = Math.min(...widths) / total;
  const minWidth = Math.min(MIN_COLUMN_PX / narrowest, columns * MIN_COLUMN_PX * 2);
  const overview = table.overview
    ? `<div class="ct-table-overview"><div class="ct-quotes-wrapper">${renderRichText(table.overview)}</div></div>`
    : '';
  const columnTags = widths.map((width) => `<col style="width:${(width / total) * 100}%">`);
  return `<div class="ct-table ct-table--grid">${overview}<div class="ct-table-scroll"><div class="ct-table-scroll-content" style="min-width:max(100%,${Math.round(minWidth)}px)"><table class="ct-table-rows"><colgroup>${columnTags.join('')}</colgroup>${rows}</table></div></div><div class="ct-table-footer"><button type="button" class="ct-table-footer-text" data-unfold>展开全部 ${table.cells.length - 1} 行</button><span class="ct-table-scroll-tip">${SWIPE_ICON}<span class="ct-table-scroll-tip-text">左右滑动查看</span></span></div></div>`;
}

function renderCompare({ overview, cells, widths = [30, 70] }: OutlineTable) {
  const rows = cells.map(
    ([left, ...right]) =>
      `<div class="ct-table-compare-row"><div class="ct-table-compare-left" style="width:${widths[0]}%"><span class="ct-table-compare-left-text">${renderRichText(left)}</span></div><div class="ct-table-compare-right"><span class="ct-table-compare-right-text">${renderRichText(right.join('\n'))}</span></div></div>`,
  );
  // The "VS" badge is only shown if there are exactly two rows. More rows are a plain list.
  const versus =
    '<div class="ct-table-compare-vs"><div class="ct-table-compare-vs-badge"><span class="ct-table-compare-vs-text">VS</span></div></div>';
  const title = overview && `<div class="ct-table-compare-title">${renderRichText(overview)}</div>`;
  return `<div class="ct-table ct-table--compare">${title}<div class="ct-table-compare-rows">${rows.join(rows.length === 2 ? versus : '')}</div></div>`;
}

export function renderTables(tables: OutlineTable[]): string {
  return tables
    .filter(({ cells }) => cells.length > 0)
    .map((table) => (table.kind === 'grid' ? renderGrid(table) : renderCompare(table)))
    .join('');
}

function markOverflow(area: Element) {
  const table = area.parentElement!;
  table.toggleAttribute('data-cut', area.scrollHeight > area.clientHeight + 1);
  table.toggleAttribute('data-wide', area.scrollWidth > area.clientWidth + 1);
}

// `markOverflow` resizes the page. Directly in the callback, that causes a ResizeObserver loop.
const resizeObserver = new ResizeObserver((entries) =>
  requestAnimationFrame(() => entries.forEach(({ target }) => markOverflow(target))),
);

/** Marks tables that don't fit, so that the CSS shows how to see the rest. */
export function watchTables(container: HTMLElement) {
  container.querySelectorAll('.ct-table-scroll').forEach((area) => resizeObserver.observe(area));
}
