import { findPassage, pickSegments } from './find-passage';

const FILLER = '这里是与所引段落无关的普通文字'.repeat(60);

function find(page: string, anchor: string) {
  const { matches, complete } = findPassage(page, pickSegments(anchor));
  return { found: matches.map(({ start, end }) => page.slice(start, end)), complete, matches };
}

test('removes lines that are equal after normalization, and empty ones', () => {
  const segments = pickSegments('“同一句”\n \n"同 一 句"\n另一句');
  expect(segments.map(({ ord, text }) => [ord, text])).toEqual([
    [0, '"同一句"'],
    [1, '另一句'],
  ]);
});

const FIRST = '第一段的文字。';
const SECOND = '第二段的文字。';
const THIRD = '第三段的文字。';

test.each([
  ['far away', `${FIRST}${FILLER}`],
  ['close by', `${FIRST}目录到此为止`],
  ['with the last line beside it', `${FIRST}${THIRD}目录到此为止`],
])('finds a passage after another occurrence of its first line %s', (_, before) => {
  const page = `${before}${FIRST}插图${SECOND}${THIRD}${FILLER}`;
  const { found, complete, matches } = find(page, `${FIRST}\n${SECOND}\n${THIRD}`);
  expect(found).toEqual([`${FIRST}插图${SECOND}${THIRD}`]);
  expect(matches[0]?.start).toBe(before.length);
  expect(complete).toBe(true);
});

test('includes a short line up to 20 characters away from the passage', () => {
  const page = (gap: number) => `${FILLER}${FIRST}${SECOND}${'空'.repeat(gap)}完${FILLER}`;
  const anchor = `${FIRST}\n${SECOND}\n完`;
  expect(find(page(20), anchor).found).toEqual([`${FIRST}${SECOND}${'空'.repeat(20)}完`]);
  expect(find(page(21), anchor).found).toEqual([`${FIRST}${SECOND}`]);
});

test('finds the remaining sentences of a passage that the page has changed', () => {
  const changedPage = `${FILLER}开头还在这里。新加的一句。${SECOND}${FILLER}`;
  expect(find(changedPage, `开头还在这里。删掉的那句。${SECOND}`).found).toEqual([
    '开头还在这里',
    SECOND.slice(0, -1),
  ]);
  const long = '一二三四五六七八九十'.repeat(5);
  expect(find(`${FILLER}${long.slice(0, 44)}`, long).found).toEqual([long.slice(0, 40)]);
});

test('locates a passage that has only short lines by the longest of them', () => {
  expect(find(`来${FILLER}潮来去无声${FILLER}`, '来\n去无声\n·').found).toEqual(['来', '去无声']);
  expect(find(FILLER, '·\n——').found).toEqual([]);
});
