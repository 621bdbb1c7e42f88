import { buildAnchor, buildPassageUrl, buildTextFragmentUrl } from './locate-anchor';
import { normalizeForMatch } from './normalize-for-match';

const anchorOf = (...contents: unknown[]) => buildAnchor(contents.map((content) => ({ content })));

test('an anchor contains the readable text of the cited paragraphs', () => {
  expect(anchorOf('<p>第一句。<br/>第二句。</p>', null, 7, '<img src="x">', ' 尾 ')).toBe(
    '第一句。\n第二句。\n尾',
  );
  expect(anchorOf('见 https://a.cn/b 与 HTTP://A.CN')).toBe('见\n与 HTTP://A.CN');
  expect(anchorOf('若 a <b 则 3 < 5')).toBe('若 a\n则 3 < 5');
  expect(buildAnchor([null, undefined, {}])).toBe('');
  expect(buildAnchor(undefined)).toBe('');
});

test('an anchor ends after 200 paragraphs, or the one that exceeds 4000 characters', () => {
  const many = anchorOf('<i>', ...Array.from({ length: 201 }, (_, index) => `句${index}`));
  expect(many.split('\n')).toHaveLength(200);
  const long = anchorOf('甲'.repeat(3999), '乙'.repeat(500), '丙');
  expect(long).toHaveLength(3999 + 1 + 500);
});

test.each([
  ['ＡＢ１２，（全角）', 'AB12,(全角)'],
  ['“引”‘号’…', '"引"\'号\'...'],
  [' \u200b\ufeff\u3000\n', ''],
  ['re\u00adcov\u00ader e\u0301', 'recover\u00e9'],
])('normalizes %j to %j', (text, normalized) => {
  expect(normalizeForMatch(text)).toBe(normalized);
});

test.each([
  ['https://a.cn/x', ' \n\n', 'https://a.cn/x'],
  ['https://a.cn/x', '短\n-a,b', 'https://a.cn/x#:~:text=%2Da%2Cb'],
  ['https://a.cn/x#s', 'x'.repeat(29), `https://a.cn/x#s:~:text=${'x'.repeat(29)}`],
  ['https://a.cn/', 'x'.repeat(30), `https://a.cn/#:~:text=${'x'.repeat(20)},${'x'.repeat(10)}`],
  [
    'https://a.cn/',
    '🌊'.repeat(30),
    `https://a.cn/#:~:text=${'%F0%9F%8C%8A'.repeat(20)},${'%F0%9F%8C%8A'.repeat(10)}`,
  ],
])('the URL %s with the passage %j becomes %s', (url, anchor, address) => {
  expect(buildTextFragmentUrl(url, anchor)).toBe(address);
});

test('uses the longest clause that fits into a text fragment', () => {
  const anchor = `一句话，${'长'.repeat(40)}。这一句正好可以整句去找！`;
  expect(decodeURIComponent(buildPassageUrl('https://a.cn/', anchor))).toBe(
    'https://a.cn/#:~:text=这一句正好可以整句去找！',
  );
  const long = '长'.repeat(40);
  expect(buildPassageUrl('https://a.cn/', long)).toBe(buildTextFragmentUrl('https://a.cn/', long));
});
