import { getPanelPosition, reasonSections } from './dislike-reasons';
import { splitHighlights } from './highlights';

test('offers only the reasons that apply to the card', () => {
  const counts = (showChannelOption: boolean, isExcerpt: boolean) =>
    reasonSections({ showChannelOption, isExcerpt }).map(({ reasons }) => reasons.length);
  expect(counts(true, false)).toEqual([2, 6]);
  expect(counts(false, true)).toEqual([1, 4]);
});

test.each([
  [{ x: 20, y: 100 }, 8, 108],
  [{ x: 390, y: 700 }, 112, 384],
  [{ x: 200, y: 420 }, 60, 104],
])('keeps the panel for %j inside the window', (anchor, left, top) => {
  expect(getPanelPosition(anchor, 308, { width: 400, height: 840 })).toMatchObject({ left, top });
});

test('highlights only complete tags within one line', () => {
  expect(splitHighlights('甲<hl>乙</hl>丙<hl>丁\n戊</hl>')).toEqual([
    { text: '甲', isHighlight: false },
    { text: '乙', isHighlight: true },
    { text: '丙<hl>丁\n戊</hl>', isHighlight: false },
  ]);
  expect(splitHighlights('<hl></hl>')).toEqual([]);
});
