import { isPlainFileName } from './file-name';

test.each([
  ['cat.png', true],
  ['图片 1.png', true],
  ['100%.png', true],
  ['..hidden', true],
  ['', false],
  [' ', false],
  ['.', false],
  ['..', false],
  ['%2e%2e', false],
  ['a/b.png', false],
  ['a\\b.png', false],
  ['..%2Fb.png', false],
  ['a%5Cb.png', false],
  ['a%00.png', false],
])('%j is a plain file name: %s', (name, plain) => {
  expect(isPlainFileName(name)).toBe(plain);
});
