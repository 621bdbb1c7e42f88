import { groupIntoLines } from './text-line-groups';

const piece = (text: string, left: number, top: number, size: number) => ({
  text,
  left,
  right: left + size,
  top,
  bottom: top + size,
});

test('pieces of different font sizes stay on one line, and the next line is separate', () => {
  const lines = groupIntoLines([
    piece('小', 0, 8, 16),
    piece('大', 16, 0, 26),
    piece('小', 42, 8, 16),
    // With a small line height, lines overlap slightly.
    piece('下', 0, 22, 16),
  ]);
  expect(lines).toEqual([
    { text: '小大小', width: 58, height: 26 },
    { text: '下', width: 16, height: 16 },
  ]);
  expect(groupIntoLines([])).toEqual([]);
});
