import { createTextDecoder, splitBoldRuns, decodeText } from './inspiration-text';

const plain = (text: string) => text.replaceAll('\u200b', '');
const runs = (text: string) => splitBoldRuns(text).map((run) => (run.bold ? [run.text] : run.text));

test('text between two pairs of asterisks on one line is bold', () => {
  expect(decodeText('a**b**c')).toHaveLength(11);
  expect(runs('a**b**c**d**')).toEqual(['a', ['b'], 'c', ['d']]);
  expect(runs('a**b')).toEqual(['a**b']);
  expect(runs(decodeText('a**b\\nc**')).map(String).map(plain)).toEqual(['a**b\nc**']);
  expect(runs('')).toEqual([]);
  expect(runs(decodeText('读“**潮**”，看**海**。'))).toEqual([
    '读“',
    ['潮'],
    '”，看\u200b',
    ['\u200b海'],
    '。',
  ]);
});

test('replaces a written "\\n" with a line break, even if it is split between chunks', () => {
  const decode = createTextDecoder();
  expect(decode('一\\', false) + decode('n二', false) + decode('', true)).toBe('一\n二');
});
