import {
  ExtendType,
  type CitedPassages,
  type OutlineExtend,
  type OutlineItem,
} from '@/services/api/types/ai-content';

import type { OutlineOp, OutlineTable } from './protocol';
import { computeTableWidths } from './table-widths';

/** The fingerprint of each node when it was last sent, by node id. Clear it to send all again. */
export type SentNodes = Map<OutlineItem['id'], string>;

const TABLE_KINDS = new Map<ExtendType | undefined, OutlineTable['kind']>([
  [ExtendType.GridTable, 'grid'],
  [ExtendType.CompareTable, 'compare'],
]);

/** Converts a node's tables for the page. Returns undefined if it has none. */
export function mapExtendsToTables(attachments?: OutlineExtend[] | null) {
  const tables: OutlineTable[] = [];
  for (const { extend_type, table, table_merge, overview_content } of attachments ?? []) {
    const kind = TABLE_KINDS.get(extend_type);
    if (!kind) continue;
    const rows = table ?? [];
    const widths = computeTableWidths(kind, rows);
    tables.push({
      kind,
      overview: overview_content?.text ?? '',
      cells: rows.map((row) => row.map(({ text }) => text ?? '')),
      ...(table_merge && {
        merge: table_merge.map(
          ({ col_span, row_span, start_coordinate: [startRow, startCol] }) => ({
            colSpan: col_span,
            rowSpan: row_span,
            startRow,
            startCol,
          }),
        ),
      }),
      ...(widths && { widths }),
    });
  }
  return tables.length > 0 ? tables : undefined;
}

function fingerprint(item: OutlineItem): string {
  const { parent_id, level, rank, theme, content, subject } = item;
  const texts = [parent_id, level, rank, theme, content, subject].map((value) => value ?? '');
  return [...texts, JSON.stringify(item.extends ?? null)].join('|');
}

const citesPassages = (position?: CitedPassages | null) =>
  Object.values(position ?? {}).some((groups) => groups?.length > 0);

/**
 * Returns operations for the nodes that are new or whose texts, tables or place in the outline have
 * changed since they were last sent, and updates `sent`. Changed citations don't count.
 */
export function diffOutlines(
  sent: SentNodes,
  items: OutlineItem[],
  locateEnabled = false,
): OutlineOp[] {
  const ops: OutlineOp[] = [];
  if (!Array.isArray(items)) return ops;
  for (const item of items) {
    const version = fingerprint(item);
    if (sent.get(item.id) === version) continue;
    sent.set(item.id, version);
    const tables = mapExtendsToTables(item.extends);
    ops.push({
      op: 'upsert',
      id: item.id,
      parentId: item.parent_id,
      subject: item.subject ?? '',
      level: item.level,
      rank: item.rank,
      theme: item.theme,
      content: item.content,
      hasPosition: locateEnabled && citesPassages(item.position),
      ...(tables && { tables }),
    });
  }
  return ops;
}
