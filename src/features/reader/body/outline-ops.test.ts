import { ExtendType, type OutlineItem } from '@/services/api/types/ai-content';

import { buildImagePayload, convertMountImagesToImageItems } from './outline-images';
import { diffOutlines, mapExtendsToTables } from './outline-ops';
import { computeTableWidths } from './table-widths';

const rows = (...lines: string[]) => lines.map((line) => line.split('|').map((text) => ({ text })));

test.each([
  ['grid', rows('名称|说明|备注', 'A|很长的一段说明文字|x'), [24, 51.89, 25.11]],
  ['grid', rows('只有一列', '也占满'), [100]],
  ['grid', rows('|', '|'), undefined],
  ['grid', [], undefined],
  ['compare', rows('优点|速度快', '缺点|价格高昂且维护复杂'), [30, 70]],
  ['compare', rows('A|很长的说明很长的说明'), [16, 84]],
  ['compare', rows('|只有右边'), [16, 84]],
  ['compare', rows('左边长得多得多|短|短'), [50, 50]],
  ['compare', rows('只有一列'), [100]],
] as const)('the widths of a %s table %j', (kind, cells, expected) => {
  const widths = computeTableWidths(kind, cells as { text: string }[][]);
  expect(widths?.map((width) => Math.round(width * 100) / 100)).toEqual(expected);
});

test('only changed nodes are sent again', () => {
  const sent = new Map();
  const first: OutlineItem = { id: 1, level: 1, rank: 1, theme: '起因', content: '短' };
  const second: OutlineItem = { id: 2, parent_id: 1, position: { e1: [[{ position_id: 3 }]] } };
  expect(diffOutlines(sent, [first, second], true)).toMatchObject([
    { id: 1, hasPosition: false, subject: '' },
    { id: 2, hasPosition: true, parentId: 1 },
  ]);
  const grown = { ...first, content: '长了一些' };
  const moved = { ...second, position: {}, mount_images: ['https://a.test/1.png'] };
  expect(diffOutlines(sent, [grown, moved], true).map(({ id }) => id)).toEqual([1]);
  expect(diffOutlines(sent, [grown, moved], true)).toEqual([]);
  sent.clear();
  expect(diffOutlines(sent, [grown, second]).map((op) => op.hasPosition)).toEqual([false, false]);
});

test('converts attached tables', () => {
  expect(mapExtendsToTables([{ extend_type: 9 as ExtendType, table: rows('x') }])).toBeUndefined();
  expect(
    mapExtendsToTables([
      {
        extend_type: ExtendType.GridTable,
        table: [[{ text: 'a' }, {}]],
        table_merge: [{ col_span: 2, row_span: 1, start_coordinate: [0, 0] }],
      },
      { extend_type: ExtendType.CompareTable, overview_content: { text: '对比' } },
    ]),
  ).toEqual([
    {
      kind: 'grid',
      overview: '',
      cells: [['a', '']],
      merge: [{ colSpan: 2, rowSpan: 1, startRow: 0, startCol: 0 }],
      widths: expect.any(Array),
    },
    { kind: 'compare', overview: '对比', cells: [] },
  ]);
});

test('skips images without a URL when numbering them', () => {
  const items = convertMountImagesToImageItems(
    [{ caption: '空' }, 'https://a.test/1.png', { url: 'https://a.test/2.png', caption: '图' }],
    'e1',
  );
  const { images, registry } = buildImagePayload(
    new Map([
      ['7', items],
      ['8', [items[0]!]],
    ]),
  );
  expect(images).toMatchObject([
    { groupId: '7', index: 0, croppedUrl: 'https://a.test/1.png', caption: '' },
    { groupId: '7', index: 1, url: 'https://a.test/2.png', caption: '图' },
  ]);
  expect(registry.get('7')).toEqual(items.slice(1));
  expect(registry.has('8')).toBe(false);
});
