import { splitAtKeyword } from './HighlightText';

test.each([
  ['AI 读 ai 的书', ' Ai ', ['', 'AI', ' 读 ', 'ai', ' 的书']],
  ['C++ 与 1.5 (下)', '+ 与 1.5 (', ['C+', '+ 与 1.5 (', '下)']],
  ['C+\\d', '\\d', ['C+', '\\d', '']],
  ['全文', '  ', ['全文']],
])('%s is split at "%s"', (text, keyword, pieces) => {
  expect(splitAtKeyword(text, keyword)).toEqual(pieces);
});
