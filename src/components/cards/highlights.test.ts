import { splitHighlights } from './highlights';

test('highlights only complete tags within one line', () => {
  expect(splitHighlights('甲<hl>乙</hl>丙<hl>丁\n戊</hl>')).toEqual([
    { text: '甲', isHighlight: false },
    { text: '乙', isHighlight: true },
    { text: '丙<hl>丁\n戊</hl>', isHighlight: false },
  ]);
  expect(splitHighlights('<hl></hl>')).toEqual([]);
});
