import { buildDescriptionHtml } from './description';
import { markHighlights } from './html';
import { closeOpenMarkup } from './page/open-markup';

const summary = (description: string) => buildDescriptionHtml({ description }, { isArxiv: false });

test("escapes the article's texts", () => {
  expect(summary('<script>"1"&\'2\'</script>')).toContain(
    '&lt;script&gt;&quot;1&quot;&amp;&#39;2&#39;&lt;/script&gt;',
  );
  expect(buildDescriptionHtml(undefined, { isArxiv: true })).toBe('');
});

test.each([
  ['&lt;hl&gt;甲&lt;/hl&gt;乙', '<span class="hl">甲</span>乙'],
  ['&lt;hl&gt;甲', undefined],
  ['&lt;/hl&gt;甲&lt;hl&gt;', undefined],
])('the highlights of %s', (escaped, marked = escaped) => {
  expect(markHighlights(escaped)).toBe(marked);
});

test('shows a panel for each detail of a preprint, and collapses long texts', () => {
  const html = buildDescriptionHtml(
    { author_list: ['甲', '乙'], organizations: [], orig_abstract: '文'.repeat(101) },
    { isArxiv: true },
  );
  expect(html).toContain('甲，乙');
  expect(html.match(/cd-panel-title[ "][^>]*>[^<]+/g)?.map((title) => title.split('>')[1])).toEqual(
    ['作者', '摘要', '精华速览'],
  );
  expect(html.match(/data-expanded="false"/g)).toHaveLength(1);
});

test.each([
  ['第一段\n\n**重', '第一段\n\n**重**'],
  ['**重点**', '**重点**'],
  ['**重点*', '**重点**'],
  ['说 **', '说 '],
  ['能量 $E = m', '能量 '],
  ['能量 $E$ 与 \\(p', '能量 $E$ 与 '],
  ['涨到 $50 一股', '涨到 $50 一股'],
  ['$$\na **b', ''],
  ['见[论文](https://a.te', '见论文'],
  ['一段\n#', '一段'],
  ['一段\n| 甲 | 乙', '一段'],
  ['一段\n| 甲 | 乙 |\n|---|-', '一段'],
  ['| 甲 |\n|---|\n| 1', '| 甲 |\n|---|\n| 1'],
  ['| 甲 |\n|---|\n| 1<br', '| 甲 |\n|---|\n| 1'],
  ['```\n**a', '```\n**a'],
  ['`a*b` 和 $a**b$ 之后', '`a*b` 和 $a**b$ 之后'],
])('while streaming, %j is rendered as %j', (text, shown) => {
  expect(closeOpenMarkup(text)).toBe(shown);
});
